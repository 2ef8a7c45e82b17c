using Game;
using LOS;
using Tarnwick;

public sealed class EntityVisionTests
{
    const string Counter = """
        +---+---+---+---+---+---+
        | a   a : b   b   b | c |
        +---+---+---+---+---+---+
        """;

    static Entity Guard(Arena arena, int x, int y, float turn = 90)
    {
        var guard = arena.Place(x, y, Faction.Human);
        guard.Transform.Rotation = Maths.Yaw(turn);
        guard.vision!.angle.Value = 90;
        return guard;
    }

    static List<string> News(Entity seer)
    {
        var news = new List<string>();
        seer.events.onFirstEnterVision.Add(_ => news.Add("first"));
        seer.events.onEnterVision.Add(_ => news.Add("enter"));
        seer.events.onMoveInsideVision.Add(_ => news.Add("move"));
        seer.events.onExitVision.Add(_ => news.Add("exit"));
        return news;
    }

    [Theory]
    [InlineData(2, "", false, true)]
    [InlineData(2, "short", false, false)]
    [InlineData(3, "Short", false, false)]
    [InlineData(4, "Short", false, true)]
    [InlineData(2, "Short", true, true)]
    [InlineData(1, "Remains", false, false)]
    [InlineData(5, "", false, false)]
    public void A_low_wall_hides_who_is_short_and_close_behind_it(int x, string label, bool looksOver, bool isSeen)
    {
        using var arena = new Arena(Counter);
        var (guard, alien) = (Guard(arena, 0, 0), arena.Place(x, 0, Faction.Alien));
        alien.labels.Add(label);
        guard.vision!.seeThroughLowWalls = looksOver;

        guard.vision.ForceUpdateVision();

        Assert.Equal(isSeen, guard.vision.CanSeeEntity(alien));
        Assert.Equal(looksOver ? [] : [arena[2, 0].tile, arena[3, 0].tile], guard.vision.lastVisionData.highVisionTiles);
    }

    [Fact]
    public void A_walk_through_a_cone_is_told_step_by_step_and_a_first_sight_only_once()
    {
        using var arena = new Arena();
        var guard = Guard(arena, 0, 0);
        guard.vision!.range.Value = 3;
        var alien = arena.Place(4, 0, Faction.Alien, points: 20);
        var news = News(guard);

        arena.Do(alien, arena.Actions.move, arena.Path((4, 0), (3, 0), (2, 0), (3, 0), (4, 0), (3, 0)));

        Assert.Equal(["first", "enter", "move", "exit", "enter"], news.Where((word, i) => i == 0 || news[i - 1] != word));
    }

    [Fact]
    public void Blindness_loses_everybody_and_a_change_of_sides_makes_a_newcomer()
    {
        using var arena = new Arena();
        var (guard, alien) = (Guard(arena, 0, 0), arena.Place(2, 0, Faction.Alien));
        var news = News(guard);

        guard.vision!.ForceUpdateVision();
        guard.vision.UpdateVisionForFactionChange(alien);
        guard.vision.CanSee = false;
        guard.vision.UpdateVisionForFactionChange(alien);

        Assert.Equal(["enter", "exit"], news);
        Assert.Empty(guard.vision.lastVisionData.allVisionTiles);
    }

    [Theory]
    [InlineData(120, false, new[] { 0f, 0 })]
    [InlineData(121, true, new[] { -30.25f, 30.25f })]
    [InlineData(240, true, new[] { -60f, 60 })]
    [InlineData(360, true, new[] { -120f, 0, 120 })]
    public void Cones_lie_side_by_side_however_often_they_are_drawn(float angle, bool looksOver, float[] turns)
    {
        using var run = new TestRun("Level_Outpost");
        var eyes = LifeformManager.Instance.HumanEntities[0].vision!;
        (eyes.seeThroughLowWalls, eyes.angle.Value) = (looksOver, angle);

        eyes.UpdateVisionCone();

        var cones = eyes.visionCones.FindAll(cone => cone.Active);
        Assert.Equal(turns,
            cones.Select(cone => MathF.Round(Maths.FloorAngle(eyes.Transform.Forward, cone.Transform.Forward), 2)));
        Assert.All(cones, cone => Assert.Contains(cone.Get<LOSSource>(), LOSManager.Instance.LOSSources));
    }

    [Fact]
    public void A_flicker_ends_as_it_began_and_leaves_the_dice_alone()
    {
        using var arena = new Arena();
        var eyes = Guard(arena, 0, 0).vision!;
        eyes.ShowVisionCone = true;
        var (dice, states) = (Chance.State, new List<bool>());

        eyes.FlickerVision(1);
        for (var i = 0; i < 70; i++, arena.Frames(1))
            states.Add(eyes.ShowVisionCone);

        Assert.Equal((false, true, dice), (states[0], states[^1], Chance.State));
        Assert.InRange(states.Zip(states.Skip(1)).Count(pair => pair.First != pair.Second), 3, 11);
    }

    [Fact]
    public void A_tile_bears_the_mark_of_its_most_alarmed_watcher_for_as_long_as_it_has_one()
    {
        using var run = new TestRun("Level_Outpost");
        var (style, tile) = (VisionConeRendering.Instance!, At(10, 5));
        var watchers = LifeformManager.Instance.HumanEntities.FindAll(human => human.vision!.CanSeeTile(tile));
        Assert.Equal(2, watchers.Count);
        tile.tileFOW.BlackoutTile();
        Assert.Null(Mark());

        tile.tileFOW.RevealTile();
        Assert.Equal((style.calmColour, style.patterns.normalSprite), Mark());
        watchers[1].vision!.IsDistracted = true;
        Assert.Equal((style.suspiciousColour, style.patterns.suspiciousSprite), Mark());
        watchers[0].unit!.SetAlertState(Unit.AlertState.Alert, false);
        Assert.Equal((style.alertColor, style.patterns.alertSprite), Mark());

        watchers[0].Transform.LookAlong(-watchers[0].Transform.Forward);
        watchers[0].vision!.ForceUpdateVision();
        watchers[1].events.onAIStart.Raise();
        Assert.Equal(style.calmColour, Mark()?.Colour);
        watchers[1].Get<Puppet>()!.hurt = 99;
        run.Until(() => Mark() is null);

        (Colour Colour, Sprite?)? Mark() =>
            tile.tileFOW.visionCone.OrNone() is { enabled: true } mark ? (mark.Tint, mark.Sprite) : null;
    }

    [Fact]
    public void A_mark_is_faint_where_a_Grunt_would_be_overlooked()
    {
        using var run = Raid.Begin("Level_3_Reactor");
        var (inspector, grunt) = (Outpost.HumanAt(9, 5), Raid.Swarm.Find(alien => alien.HasLabel("Short"))!);
        Raid.Swarm.ForEach(alien => alien.canBeSeen = alien == grunt);
        foreach (var (place, isOverlooked) in new[] { ("8 7", true), ("8 8", false) })
        {
            Outpost.Put(inspector, "8 5");
            Outpost.Put(grunt, place);
            run.LookRound();

            var mark = Outpost.At(place).tileFOW.visionCone!;
            Assert.Equal((true, isOverlooked), (mark.enabled, mark.Tint.A < 1));
            Assert.Equal(isOverlooked, inspector.unit!.alertState == Unit.AlertState.Calm);
        }
    }

    [Theory]
    [InlineData("hidden")]
    [InlineData("enthralled")]
    public void Marks_go_and_come_back_though_the_watcher_does_not_look_anew(string how)
    {
        using var run = new TestRun("Level_Outpost");
        var (guard, floor) = (Outpost.HumanAt(3, 9), At(3, 8).tileFOW);
        floor.RevealTile();

        Assert.Equal([true, false, true], [IsMarked(isOut: false), IsMarked(isOut: true), IsMarked(isOut: false)]);

        bool IsMarked(bool isOut)
        {
            CutsceneManager.Instance.KeepVisionConesHidden = isOut && how == "hidden";
            guard.faction = isOut && how == "enthralled" ? Faction.Alien : Faction.Human;
            guard.vision!.UpdateVision(forceUpdate: false);
            return floor.visionCone.OrNone() is { enabled: true };
        }
    }
}
