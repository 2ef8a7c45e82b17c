/*
 * Yields the timed cases for the battle screen from an iterator. Open builds a fresh level with
 * twenty aliens and sixty units, and the closures then act on that one running level. Setup
 * between two yields runs only when the caller asks for the next figure, so a figure must be run
 * before the next is requested: the second Open replaces the level under the earlier ones.
 */
using Game.Abilities;
using Tarnwick;
using ZORV_HORDE;

/// <summary>The battle's screen over the outpost, filled up to sixty units.</summary>
static class HudFigures
{
    const float frameTime = 1 / 60f;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            var aliens = Open(waves: false);
            var (next, pulse) = (0, BattlePulse.Instance);
            yield return new("HUD: an idle frame, 60 units", TimeSpan.FromMilliseconds(1), () => Loop.Frame(frameTime))
                { MayAllocate = false, Runs = 101 };
            yield return new("HUD: a point is spent, ten abilities shown, 60 units", TimeSpan.FromMicroseconds(200), () =>
            {
                // The value goes 1, 2, 1, 2, so consecutive runs write a different number and the
                // screen has a real change to show.
                aliens[5].ap.data.Value = 1 + next++ % 2;
                pulse.OnChange.Raise();
            });
            yield return new("HUD: another unit's card", TimeSpan.FromMilliseconds(1), ShowOther);
            yield return new("HUD: a template tooltip, laid out", TimeSpan.FromMicroseconds(500),
                () => HUD.Instance!.abilityBar!.Buttons[next++ % 2].tooltip.ShowToolip());
            var news = GlobalEventsManager.Instance;
            yield return new("HUD: the twentieth alien's card", TimeSpan.FromMilliseconds(2),
                () => news.onEntityRevived.Raise(aliens[^1]), Prepare: () => news.onEntityConsumed.Raise(aliens[^1]));

            // ShowOther captures the variable and not the list, so this assignment is what turns
            // it to the aliens of the new level.
            aliens = Open(waves: true);
            yield return new("HUD: another unit's panel", TimeSpan.FromMilliseconds(1), ShowOther);

            void ShowOther()
            {
                // Only the first two aliens have ten abilities, so consecutive calls switch
                // between these two.
                FindInteractableObjects.Instance.Select(aliens[next++ % 2].Object);
                BattlePulse.Instance.OnChange.Raise();
            }
        }
    }

    /// <summary>Answers twenty aliens; the first two have ten abilities, and the first is selected.</summary>
    static List<Entity> Open(bool waves)
    {
        Loop.Start(seed: 1);
        UserFolder.Use(Directory.CreateTempSubdirectory("hud").FullName);
        LoadLevel.Open("Level_Outpost");
        if (waves)
            new SceneObject("Waves").Add<HordeManager>();
        while (!TurnManager.Instance.waitsForPlayer)
            Loop.Frame(frameTime);

        var units = LifeformManager.Instance;
        // The queue is filled once, before anyone is added. Taking each tile out keeps two
        // newcomers from sharing one, and Dequeue throws if the rooms have too few free tiles.
        var free = new Queue<Tile>(Scenes.All<Tile>()
            .Where(tile => tile.InRoom && !units.AllEntities.Exists(unit => unit.CurrentTile == tile)));
        // The loop ends only because spawning adds to AllEntities.
        while (units.AllEntities.Count < 60)
        {
            var tile = free.Dequeue();
            // Aliens are filled up first, then civilians: a level that opens with 10 units, 4 of
            // them aliens, gets 16 grunts and 34 civilians.
            Templates.Get(units.AlienCharacterEntities.Count < 20 ? "units/Grunt" : "units/Civilian")!
                .Copy(tile.Transform.Position, Quaternion.Identity, tile.CurrentRoom!.Object).Get<Entity>()!.OnSpawn();
        }
        var aliens = units.AlienCharacterEntities;
        foreach (var alien in aliens.Take(2))
            for (var i = 0; i < 10; i++)
            {
                var template = new SceneObject($"Ability {i}", new Transform()).Add<Ability>();
                (template.displayName, template.sortOrder) = (template.Name, -1);
                template.description =
                    $"Spits acid at an enemy within {i} tiles. It burns for two turns, and no armour keeps it off.";
                alien.abilities!.AddAbility(template);
            }
        FindInteractableObjects.Instance.Select(aliens[0].Object);
        // 600 frames are ten seconds of game time, in which the selection and the new units can
        // settle before the buttons are counted.
        for (var frame = 0; frame < 600; frame++)
            Loop.Frame(frameTime);
        // A busy battle locks the buttons before they ask anything.
        return HUD.Instance!.AllBelow<Button>()
            .Count(button => button.Name.StartsWith("Ability", StringComparison.Ordinal) && button.IsUsable) == 10
            ? aliens
            : throw new InvalidOperationException("The ten abilities aren't offered.");
    }
}
