/*
 * Drives the game through simulated input, one random deed at a time. Act takes the first branch
 * that fits what is on the screen; in a battle that is mostly Command, which picks a unit, a
 * target, an ability or the end of the turn. Return takes one step back towards a battle in
 * progress. Everything ends in Signals, and Frame runs the game on by a random length of time. All
 * choices draw on one seeded sequence, so one more draw anywhere changes all that follows for a
 * seed.
 */
using Game;
using Tarnwick;
using Tarnwick.Saving;

/// <summary>
/// Plays with mouse and keys on a machine that stutters, half by plan and half by chance, and waits for nothing to end.
/// He only reads the game; the seed gives him his habits, and the same seed plays the same.
/// </summary>
sealed class ImpatientPlayer(int seed, string level)
{
    static readonly Key[] cameraKeys = [Key.W, Key.A, Key.S, Key.D, Key.Q, Key.E, Key.PageUp, Key.PageDown, Key.Tab];
    static readonly Key[] commandKeys = [Key.Enter, Key.Space, Key.G, Key.Escape, Key.PadNorth];
    static readonly Key[] abilityKeys = [Key.One, Key.Two, Key.Three, Key.Four, Key.Five];

    readonly Random dice = new(seed);
    /// <summary>
    /// Habits overlap: seed 6 loves groups and hiding, 10 loves groups and is restless, 7 has none
    /// of the three.
    /// </summary>
    readonly bool lovesGroups = seed % 2 == 0, lovesHiding = seed % 3 == 0, isRestless = seed % 5 == 0;

    /// <summary>What he did, for whoever has to find out what went wrong.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>The living of both sides.</summary>
    public static List<Entity> Units =>
        LifeformManager.Instance.AllEntities.FindAll(unit => unit.Alive() && unit.IsAlive && unit.commands.Alive());

    /// <summary>
    /// The order matters: the game's state is read only once a TurnManager is known to be alive.
    /// </summary>
    static bool IsAway => !Transitions.AllowNewTransition || InitialisationManager.IsLoadingActive
        || !TurnManager.Instance.Alive() || GameStateManager.Instance.currentGameState != GameState.InProgress;

    static bool IsInMenu => PauseMenuButton.IsMenuOpen;

    /// <summary>Until it is answered, a question covers the rest of its menu.</summary>
    static bool IsAsked => (IsAway || IsInMenu)
        && Scenes.All<Control>().Exists(button => button.Name == "Yes" && button.IsUsable);

    static Vector2 Corner => new(Screen.Width, Screen.Height);

    /// <summary>
    /// A hiding spot that is selected stands for whoever is in it; an empty one gives null.
    /// </summary>
    static Entity? Selected => FindInteractableObjects.Instance.OrNone()?.Selectable.OrNone() is { } chosen
        ? chosen.Get<Entity>().OrNone() ?? chosen.Get<HidingSpot>().OrNone()?.occupier.OrNone()
        : null;

    /// <summary>One thing, whatever is on the screen.</summary>
    public void Act()
    {
        // The order of the branches is the rule: questions come before menus, menus before the
        // battle. A roll that fails falls through, so in 30 of 100 cases he carries on as if the
        // open menu weren't there. In a battle a patient player fidgets in 25 of 100 and commands
        // in 75.
        if (!TurnManager.Instance.Alive() && Scenes.Object("Quit(Clone)").Alive())
            Hold(Key.Escape, 0);
        else if (IsAsked)
            Press(OneOf("Yes", "No"));
        // The board offers no mission that is won, and he wins it again and again.
        else if (Menus.IsIn("CampaignMenu") || Menus.IsIn("MainMenu"))
            LoadLevel.Leave();
        else if (Menus.IsIn(LoadLevel.MenuScene) && level != SaveManager.HordeScene)
            LoadLevel.Enter(level);
        else if (!TurnManager.Instance.Alive())
            Press(Scenes.First<BattleView>().Alive() ? OneOf("New", "Continue") : "Open");
        else if (IsAway)
            Press(OneOf("Restart", "Leave"));
        else if (IsInMenu && Chance(70))
            Press(Chance(isRestless ? 60 : 95) ? "Resume" : OneOf("Restart", "Leave"));
        else if (isRestless && Chance(10))
            Press("Menu");
        else if (InitialisationManager.initialising || Chance(25))
            Fidget();
        else
            Command();
        // Even 0 lets one frame pass, so a deed that found nothing to click still moves the game
        // on.
        Dawdle(OneOf(0, 0, 0.3f, isRestless ? 0 : 2));
    }

    /// <summary>Back to the battle, if he is away from it, and out of aiming.</summary>
    public void Return()
    {
        // One step for each call, so whoever wants him back calls it until nothing is in the way.
        if (IsAway)
            Act();
        // A page of the menu may cover the button; and by the same key he has halted a cutscene.
        else if (IsInMenu && Chance(20) || Cutscene.current.OrNone() is { paused: true })
            Hold(Key.Escape, 0);
        else if (IsInMenu)
            Press("Resume");
        else if (Scenes.First<DoorUnlockPanel>().OrNone() is { unlockPrompt.Active: true })
            Press(OneOf("No", "Yes"));
        else if (Selected.OrNone()?.abilities.OrNone()?.AbilityInUse.OrNone() is { isPicking: true })
            Tap(Selected, times: 1);
        Frame();
    }

    void Command()
    {
        var own = Units.FindAll(unit => unit.faction == Faction.Alien);
        var idle = own.FindAll(unit => unit.HasAP && !unit.actions!.HasOrder);
        // While somebody can still act he thinks of ending the turn in 6 of 100 cases, otherwise
        // in 50. During a group attack the same roll mostly presses Strike instead.
        var isTime = Chance(idle.Count > 0 ? 6 : 50);
        if (isTime && GroupAttack.Instance.IsSomeOneGroupAttacking)
            Press(OneOf("Strike", "Strike", "Strike", "Strike", "Cancel", "Switch"));
        else if (isTime)
            EndTurn();
        else if (GroupAttack.Instance.globalGroupAttack != lovesGroups && Chance(20))
            Press("Switch");
        else if (Selected.OrNone() is not { } unit || Chance(idle.Contains(unit) ? 10 : 50))
            Tap(Any(OneOf(idle, idle, own, Units)), times: 1);
        else if (Chance(20))
            UseAbility(unit);
        else
            Tap(TargetOf(unit), times: OneOf(1, 2, 2, 2, 2, 2, 3));
    }

    /// <summary>Mostly he aims where he may; sometimes he forgets what he was about.</summary>
    void UseAbility(Entity unit)
    {
        // Held for 2 seconds in two of three cases, as some buttons want holding. An ability that
        // needs no aim leaves nothing more to do.
        Hold(OneOf(abilityKeys), OneOf(0, 2, 2));
        if (unit.abilities!.AbilityInUse.OrNone() is { isPicking: true } aimed && Chance(85))
            Tap(Any(aimed.activatedAbilityConfig.pickConfig.Targets(unit, unit.Transform).ConvertAll(found =>
                found.Get<Tile>().OrNone() ?? (Component)found.Transform)),
                times: OneOf(1, 2, 2, 2));
    }

    /// <summary>Mostly what makes sense: else nobody would ever meet.</summary>
    Component? TargetOf(Entity unit)
    {
        // Null once no enemy is left. Rolls below 30 then tap nothing, and those from 30 to 49
        // fall through to any tile in reach.
        var enemy = Nearest(Units.FindAll(other => unit.IsMyEnemy(other)), unit);
        var area = unit.movement.GetMoveAreaNodes(unit.MovementTile.OrNone()?.pathNode, StepRule.Ordered(unit.ap.data.Value))
            .ConvertAll(node => node.tile);
        // Who loves hiding rolls from 55 up and so never goes for an enemy on purpose; he picks
        // the nearest hiding spot in 10 of 45 cases, others in 10 of 100.
        return dice.Next(lovesHiding ? 55 : 0, 100) switch
        {
            < 30 => enemy,
            < 50 when enemy.Alive() => Nearest(area, enemy),
            < 65 => Any(area),
            < 75 => Nearest(Scenes.All<HidingSpot>(), unit),
            < 83 => Any(Vent.allVents),
            < 90 => Nearest(Door.doors, unit).OrNone()?.centre.OrNone()?.Transform,
            < 95 => Any(Units),
            _ => Any([.. Units.SelectMany(other => other.actions.OrNone()?.action.OrNone()?.cachedTiles ?? [])]),
        };
    }

    void Fidget()
    {
        switch (dice.Next(8))
        {
            case < 2:
                Hold(OneOf(cameraKeys), dice.NextSingle());
                break;
            case < 4:
                Hold(OneOf(commandKeys), OneOf(0, 2));
                break;
            case < 6:
                Click(Corner * new Vector2(dice.NextSingle(), dice.NextSingle()), "anywhere");
                break;
            default:
                Press(OneOf("Menu", "Menu", "Switch", "Strike", "Cancel", "EndTurn"));
                break;
        }
    }

    void EndTurn()
    {
        // The button is held for 1 to 3 seconds, while the key needs only a tap.
        if (Chance(60))
            Hold(Key.Enter, 0);
        else
            Press("EndTurn", seconds: 1 + dice.NextSingle() * 2);
    }

    void Press(string name, float seconds = 0)
    {
        // A button that isn't there is skipped, so callers may name one without looking first.
        if (Scenes.All<Control>().Find(control => control.Name == name).OrNone() is not { } button)
            return;
        // The first click may remove or move the button, so both are looked up again before the
        // second.
        for (var times = OneOf(1, 1, 1, 2); times > 0 && button.Alive(); times--)
            Click(Hand.MiddleOf(button), name, seconds);
    }

    void Tap(Component? thing, int times)
    {
        // A drag covers a third of the screen at most, so something far off can take several.
        // After three he clicks anyway, at the nearest point of the screen's edge.
        for (var drags = 0; drags < 3 && thing.Alive() && !IsInView(PixelOf(thing)); drags++)
            Drag(Corner / 2 - PixelOf(thing));
        for (; times > 0 && thing.Alive(); times--)
        {
            Click(Vector2.Clamp(PixelOf(thing), Vector2.Zero, Corner), $"{thing.Name} {thing.Transform.Position}");
            Dawdle(OneOf(0, 0.3f));
        }
    }

    /// <summary>
    /// A tile is hit on the floor, anything else 0.6 above its foot.
    /// </summary>
    static Vector2 PixelOf(Component thing) =>
        Camera.Main!.ToScreen(thing.Transform.Position + (thing is Tile ? 0 : 0.6f) * Vector3.UnitY).AsVector2();

    /// <summary>
    /// Clamping changes nothing only in the middle 70 percent: on a width of 1920, from 288 to
    /// 1632.
    /// </summary>
    static bool IsInView(Vector2 pixel) => pixel == Vector2.Clamp(pixel, Corner * 0.15f, Corner * 0.85f);

    void Drag(Vector2 by)
    {
        // Each step needs a frame of its own: the game has to see the button go down in the middle
        // before it sees the pointer elsewhere.
        Signals.Point(Corner / 2);
        Signals.Press(Key.MouseRight);
        Frame();
        Signals.Point(Corner / 2 + Vector2.Clamp(by, -Corner / 3, Corner / 3));
        Frame();
        Signals.Release(Key.MouseRight);
        Dawdle(0.3f);
    }

    void Click(Vector2 at, string what, float seconds = 0)
    {
        Note($"points at {what}");
        Signals.Point(at);
        // His other hand is on the keys, and sometimes comes in the very same frame.
        if (Chance(5))
            Hold(OneOf(commandKeys), 0, waits: false);
        Hold(Key.MouseLeft, seconds);
    }

    /// <summary>
    /// A waiting hold lasts at least one frame and runs another after the release. Without waiting,
    /// no frame runs and the seconds don't count.
    /// </summary>
    void Hold(Key key, float seconds, bool waits = true)
    {
        Note($"presses {key}");
        Signals.Press(key);
        if (waits)
            Dawdle(seconds);
        Signals.Release(key);
        if (waits)
            Frame();
    }

    void Dawdle(float seconds)
    {
        var end = Time.RealNow + seconds;
        do
            Frame();
        while (Time.RealNow < end);
    }

    /// <summary>
    /// The arguments are worked out before one is chosen, so every frame draws twice from the dice,
    /// and the number of frames shifts all later choices.
    /// </summary>
    void Frame() => Loop.Frame(OneOf(0.004f, 1 / 60f, 1 / 60f, 1 / 30f, 0.1f, 0.3f * dice.NextSingle(), 0.3f));

    void Note(string deed) => Diary.Add($"frame {Time.Frame}: {deed}");
    bool Chance(int percent) => dice.Next(100) < percent;
    /// <summary>
    /// Repeating a choice gives it more weight: 1, 1, 1, 2 yields 2 once in four.
    /// </summary>
    T OneOf<T>(params T[] choices) => choices[dice.Next(choices.Length)];
    T? Any<T>(List<T> things) where T : Component => things.Count > 0 ? things[dice.Next(things.Count)] : null;

    /// <summary>
    /// MinBy gives null for an empty list, which Tap takes as nothing to do.
    /// </summary>
    static T? Nearest<T>(List<T> things, Component to) where T : Component =>
        things.MinBy(thing => Vector3.Distance(thing.Transform.Position, to.Transform.Position));
}
