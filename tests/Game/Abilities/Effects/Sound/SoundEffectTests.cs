using Game.Abilities.Effects;
using static TargetConfig;

public sealed class SoundEffectTests : IDisposable
{
    readonly Trial trial = new();
    readonly Entity grunt;

    public SoundEffectTests() => grunt = trial.Alien(0, 1);

    public void Dispose() => trial.Dispose();

    [Theory]
    [InlineData(false, false, 0)]
    [InlineData(true, false, null)]
    [InlineData(true, true, 10)]
    public void A_clip_is_waited_for_to_its_end_but_a_loop_only_for_a_while(bool waits, bool loops, int? seconds)
    {
        var clip = Content.Get<AudioClip>("sounds/guard/Death")!;
        var library = new SceneObject("Cries").Add<AudioLibrary>();
        (library.clips, library.ignoreFOW) = ([clip], true);
        library.loopSound = loops ? AudioLibrary.LoopType.Yes : AudioLibrary.LoopType.No;
        var start = Time.Now;
        trial.Use<AudioEffect>(grunt, effect => (effect.library, effect.waitForFinish) = (library, waits));
        Assert.Equal(seconds ?? clip.Length, Time.Now - start, 0.1);
    }

    [Fact]
    public void A_noise_carries_as_far_as_its_class_says_and_its_reach_is_shown_at_one_target_at_a_time()
    {
        var ripple = new SceneObject("Ripple", new Transform());
        new SceneObject("Hearing").Add<HearingSystem>().soundRanges =
            [new() { soundRangeEnum = HearingSystem.SoundRangeEnum.Range2, soundRange = 2, template = ripple }];
        var heard = new List<string>();
        foreach (var x in (int[])[1, 2, 5])
            trial.Human(x, 1).events.onSoundHeard.Add((maker, tile, _) =>
                heard.Add($"{x} hears {maker.Name} at {Trial.CellOf(tile!)}"));

        var lure = trial.Use<AudioWavesEffect>(grunt, effect =>
        {
            Trial.Shape(effect.aoeConfig, EffectTargetTypes.Tile);
            effect.soundPreviewRadius = 9;
        }, trial.Arena[4, 1]);
        Assert.Equal(["2 hears Grunt at 4,1", "5 hears Grunt at 4,1"], heard.Order());

        lure.OnChangePickTarget(trial.Arena[3, 0].Object);
        lure.OnChangePickTarget(trial.Arena[3, 2].Object);
        trial.Arena.Frames(1);
        Assert.Equal(["3,2"], Scenes.All<HighlightUnitsPreview>().Select(Trial.CellOf));
        lure.OnEndPickTargets();
        trial.Arena.Frames(1);
        Assert.Empty(Scenes.All<HighlightUnitsPreview>());
    }
}
