using Game;

/// <summary>Tells of all that begins by the player's wish in the battle that runs, though the moment forbade it just before.</summary>
sealed class Usher
{
    readonly Action<string> tell;
    Cover cover;
    bool isActing, isBusy;

    public Usher(Action<string> tell)
    {
        this.tell = tell;
        (cover, isActing) = (Covering, IsAnybodyActing);
        // In the humans' turn, whoever lies in wait bites by itself. What begins within another action of the same unit, like
        // the steps after it left a locker, is no new order.
        GlobalEventsManager.Instance.onUnitCommand.Add((unit, begins) => Expect(!begins || !TurnManager.IsPlayersTurn
            || unit.OrNone() is not { faction: Faction.Alien, actions.activeActions.Count: < 2 } || cover >= Cover.Screen,
            $"{unit} takes an order"));
        TurnManager.Instance.Run(Watch());
    }

    /// <summary>A menu that fades away bars nothing that can be seen behind it.</summary>
    static Cover Covering => Moment.Cover is var cover && cover == Cover.Menu && !PauseMenuButton.IsMenuOpen ? Cover.None : cover;

    /// <summary>The player has his controls back while whoever fell in the humans' turn still lies down.</summary>
    static bool IsAnybodyActing => TurnManager.IsSomeoneUsingAnAbility
        || LifeformManager.Instance.AllEntities.Exists(static unit => TurnManager.IsEntityDoingSomething(unit) && !unit.IsDying);

    static (bool Menu, bool Group, bool Turn) Now =>
        (PauseMenuButton.IsMenuOpen, GroupAttack.Instance.globalGroupAttack, TurnManager.Instance.waitsForPlayer);

    IEnumerator Watch()
    {
        for (var before = Now; ;)
        {
            yield return Wait.FrameEnd;
            var now = Now;
            // Until a film begins, its button is there.
            Expect(before.Menu || !now.Menu || cover > Cover.Menu || cover == Cover.Film && !CutsceneManager.CutscenePlaying, "The menu opens");
            // A load turns it to where it was.
            Expect(before.Group == now.Group || cover == Cover.Load || cover >= Cover.Screen && !isBusy, "The group's switch turns");
            Expect(!before.Turn || now.Turn || cover >= Cover.Screen && !isBusy, "The turn ends");
            // The player's controls go a frame after somebody begins.
            var wasActing = isActing;
            (before, cover, isActing) = (now, Covering, IsAnybodyActing);
            isBusy = wasActing && isActing;
        }
    }

    void Expect(bool isSo, string deed)
    {
        if (!isSo)
            tell($"{deed} behind {cover}{(isBusy ? ", while somebody acts" : "")}.");
    }
}
