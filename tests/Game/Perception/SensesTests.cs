public sealed class SensesTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_fog_lifts_as_the_players_units_come_nearer_and_a_save_would_know(bool revealsFog)
    {
        using var arena = new Arena();
        var known = new SceneObject("Level data").Add<LevelDataManager>();
        var unit = arena.Place(0, 1, Faction.Alien);
        (unit.vision!.range.Value, unit.vision.revealFog) = (2, revealsFog);
        new SceneObject("Fog").Add<FogOfWarManager>();

        arena.Do(unit, arena.Actions.move, arena.Path((0, 1), (1, 1), (2, 1)));

        Assert.Equal((!revealsFog, true), (arena[4, 1].IsObstructedFog, arena[5, 1].IsObstructedFog));
        Assert.Equal(revealsFog ? 1 : 0, known.shroudedTiles.Count(tile => tile == arena[4, 1].tile));
    }

    [Fact]
    public void A_sound_is_heard_as_far_as_it_carries_but_not_by_who_made_it_or_is_deaf()
    {
        using var arena = new Arena();
        var hearing = new SceneObject("Hearing").Add<HearingSystem>();
        hearing.soundRanges = [new() { soundRangeEnum = HearingSystem.SoundRangeEnum.Range2, soundRange = 2 }];
        var (loud, near) = (arena.Place(0, 0, Faction.Alien), arena.Place(2, 0, Faction.Human));
        arena.Place(3, 0, Faction.Human);
        arena.Place(0, 1, Faction.Human).canHear = false;
        var hearers = new List<Entity>();
        GlobalEventsManager.Instance.onSoundHeard.Add(hearers.Add);

        hearing.MakeSound(loud.Object, Vector3.Zero, loud, HearingSystem.SoundType.Standard,
            hearing.soundRanges[0].soundRangeEnum);

        Assert.Equal([near], hearers);
    }
}
