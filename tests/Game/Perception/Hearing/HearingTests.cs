using static HearingSystem;

public sealed class HearingTests
{
    const string Rooms = """
        +---+---+---+---+
        | a   a | b   b |
        +   +---+---+---+
        | a |   | c |
        +---+   +---+
        """;

    static HearingSystem Hearing(float range)
    {
        var hearing = new SceneObject("Hearing").Add<HearingSystem>();
        hearing.soundRanges = [new() { soundRange = range, template = Templates.Get("marks/Sound2") }];
        return hearing;
    }

    static void Shout(HearingSystem hearing, Entity by, SoundRangeEnum loudness = SoundRangeEnum.SoundMade) =>
        hearing.MakeSound(by.Object, by.Transform.Position, by, SoundType.Standard, loudness);

    [Theory]
    [InlineData(0, 1, 0, 0, 1, true)]
    [InlineData(0, 1, 2, 2, 1, true)]
    [InlineData(0, 1, 2, 3, 1, false)]
    [InlineData(0, 0, 1.5f, 1, 1, true)]
    [InlineData(0, 0, 1.4f, 1, 1, false)]
    public void A_sound_goes_through_walls_as_far_as_it_carries(int x, int y, float range, int toX, int toY, bool isHeard)
    {
        using var arena = new Arena(Rooms);
        var (loud, guard) = (arena.Place(x, y, Faction.Alien), arena.Place(toX, toY, Faction.Human));
        arena.Place(x, y, Faction.Human).canHear = false;
        var hearers = new List<Entity>();
        GlobalEventsManager.Instance.onSoundHeard.Add(hearers.Add);

        Shout(Hearing(range), loud);

        Assert.Equal(isHeard ? [guard] : [], hearers);
        Assert.Equal(range > 0, Scenes.Object("Sound2(Clone)").Alive());
    }

    [Fact]
    public void All_on_a_tile_hear_it_before_the_level_is_told()
    {
        using var arena = new Arena();
        var (loud, told) = (arena.Place(0, 0, Faction.Alien), new List<string>());
        for (var i = 0; i < 2; i++)
            arena.Place(1, 0, Faction.Human).events.onSoundHeard
                .Add((_, from, _) => told.Add(from == loud.CurrentTile ? "unit" : "?"));
        GlobalEventsManager.Instance.onSoundHeard.Add(_ => told.Add("level"));

        Shout(Hearing(1), loud);

        Assert.Equal(["unit", "unit", "level", "level"], told);
    }

    [Fact]
    public void A_ripple_fades_by_itself_and_leaves_the_shared_material_alone()
    {
        using var arena = new Arena();
        var hearing = Hearing(2);
        var shared = Templates.Get("marks/Sound2")!.Below<Renderer>(inactive: true)!.Material;
        var speed = shared.VectorOf("_IdleData").Y;

        Shout(hearing, arena.Place(0, 0, Faction.Alien));
        var ripple = Scenes.Object("Sound2(Clone)")!.Below<Renderer>()!;
        arena.Frames(225);

        Assert.Equal(0.5f, ripple.Material.Colour.A, 0.05f);
        Assert.Equal((speed * 1.5f, speed, 1),
            (ripple.Material.VectorOf("_IdleData").Y, shared.VectorOf("_IdleData").Y, shared.Colour.A));
        arena.Until(() => !ripple.Alive(), seconds: 0.9f);
    }

    [Fact]
    public void A_sound_beside_the_map_ripples_unturned_and_is_heard_by_nobody()
    {
        using var arena = new Arena();
        var (guard, hearers) = (arena.Place(0, 0, Faction.Human), new List<Entity>());
        guard.Transform.Rotation = Maths.Yaw(90);
        GlobalEventsManager.Instance.onSoundHeard.Add(hearers.Add);

        Hearing(3).MakeSound(guard.Object, new(-2, 0, 0), null, SoundType.Standard, SoundRangeEnum.SoundMade);

        Assert.Empty(hearers);
        Assert.Equal(Quaternion.Identity, Scenes.Object("Sound2(Clone)")!.Transform.Rotation);
    }

    [Fact]
    public void A_class_without_a_row_is_told_of()
    {
        using var run = new TestRun("Level_Outpost");
        Instance!.soundRanges.Clear();

        Shout(Instance, LifeformManager.Instance.Matriarch!, SoundRangeEnum.Door3);

        Assert.Contains("Door3", Assert.Single(run.TakeErrors()));
    }
}
