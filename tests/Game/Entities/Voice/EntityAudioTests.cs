using static AudioLibrary.PlayDelay;

public sealed class EntityAudioTests : IDisposable
{
    readonly TestRun run = new();
    readonly Entity guard = UnitFigureTests.Make("units/LowGuard");

    public EntityAudioTests() => guard.xpWorth = guard.mutagenWorth = 0;

    public void Dispose() => run.Dispose();

    /// <summary>The file names of what sounds now.</summary>
    internal static string[] Heard() => [.. Scenes.All<AudioSource>().Where(source => source.Playing)
        .Select(source => Path.GetFileName(source.Clip!.Name)).Order()];

    [Theory]
    [InlineData(true, 3, false, "HitArmour")]
    [InlineData(true, 3, true, "HitFlesh")]
    [InlineData(true, 0, false, "HitFlesh")]
    [InlineData(false, 3, false, "Bite")]
    public void A_hit_sounds_as_its_weapon_and_the_armour_say(bool hasWeapon, int armour, bool pierces, string sound)
    {
        guard.armour.data.Value = armour;
        guard.Damage(new() { IgnoreArmour = pierces, attackingWeapon = hasWeapon ? guard.Below<Weapon>() : null });
        Assert.Equal([sound], Heard());
    }

    [Fact]
    public void Death_cuts_a_cry_short_and_the_dead_answer_nobody()
    {
        new SceneObject("Sounds").Add<SFXAudioManager>();
        guard.entAudio!.unitSelectedLibrary = guard.entAudio.unitDodgeLibrary;
        guard.events.onTakeDamage.Raise();
        Assert.Equal(["Hurt"], Heard());

        guard.health.data.Value = 0;
        guard.events.onSelected.Raise();
        guard.events.onTakeDamage.Raise();

        Assert.Equal(["Death"], Heard());
    }

    [Fact]
    public void Each_kind_has_its_voice_and_each_of_them_a_little_of_his_own()
    {
        var kinds = Content.In("units").Select(address => Templates.Get(address)!)
            .Where(kind => kind.Get<Entity>().OrNone() is { identifier: not "" } && kind.Get<EntityAudio>().Alive())
            // A garrison's guard and one of the waves are of one kind.
            .DistinctBy(kind => string.Join(' ', kind.Get<Entity>()!.labels))
            .Select(kind => (kind.Get<Entity>()!.faction, kind.Get<EntityAudio>()!.voicePitch)).ToList();
        Assert.Equal(kinds.Distinct(), kinds);

        Assert.Equal(PitchOf("watchman"), PitchOf("watchman"));
        Assert.NotEqual(PitchOf("watchman"), PitchOf("eater"), 0.01f);
        guard.events.onTakeDamage.Raise();
        Assert.Equal(guard.entAudio!.OwnPitch, Assert.Single(Scenes.All<AudioSource>(), source => source.Playing).Pitch);

        static float PitchOf(string name)
        {
            var person = new SceneObject("Guard") { StableId = name };
            person.Add<Entity>();
            return person.Add<EntityAudio>().OwnPitch;
        }
    }

    [Fact]
    public void Who_looks_around_wonders_in_his_own_voice()
    {
        guard.AniController!.Play("LookAround", 0, 0);
        run.Until(() => Sounds.Playing("guard/Curious").Count > 0);

        Assert.Equal(guard.entAudio!.OwnPitch, Sounds.Playing("guard/Curious")[0].Pitch);
    }

    [Theory]
    [InlineData(1, false, true)]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    public void A_figure_outside_a_battle_sounds_at_its_emitter_if_its_clip_insists(int insists, bool isLoading, bool isHeard)
    {
        InitialisationManager.initialising = isLoading;
        var figure = new SceneObject("Statue");
        figure.Add<AnimatorController>();
        figure.Add<EnvironmentAudio>();
        using var content = new TestContent(("voices/Moan", "components: [AudioLibrary]"));
        Templates.Get("voices/Moan")!.Get<AudioLibrary>()!.clips = guard.entAudio!.unitHurtLibrary!.clips;

        figure.Send("Mec_PlayAudio_OBJ", new ClipEvent(0, "", Int: insists, Template: "voices/Moan"));
        figure.Send("Mec_StopAudio_OBJ", guard.entAudio.unitDeathLibrary!.Object);
        Assert.Equal(isHeard ? ["Hurt"] : [], Heard());

        figure.Send("Mec_StopAudio_OBJ", Templates.Get("voices/Moan"));
        Assert.Empty(Heard());
    }

    [Theory]
    [InlineData(Immediate, "cutscene", 1, "", true)]
    [InlineData(Immediate, "invisible", 0, "", false)]
    [InlineData(SelectedConstant, "selected", 1, "", true)]
    [InlineData(SelectedConstant, "selected cutscene", 0, "", false)]
    [InlineData(SelectedDelayed, "selected", 5, "", true)]
    [InlineData(SelectedDelayed, "selected", 4, "", false)]
    [InlineData(SelectedDelayed, "", 5, "", false)]
    [InlineData(OnScreenVisible, "talking", 8, "Calm Suspicious", true)]
    [InlineData(OnScreenVisible, "talking", 8, "Alert", false)]
    [InlineData(OnScreenVisible, "talking", 5, "", false)]
    [InlineData(OnScreenVisible, "", 8, "", false)]
    public void Chatter_waits_for_its_time(
        AudioLibrary.PlayDelay rule, string state, int idleRounds, string moods, bool isHeard)
    {
        new SceneObject("State").Add<GameStateManager>().currentGameState = GameState.InProgress;
        if (state.Contains("selected"))
            guard.uiInfo!.OnSelect();
        if (state.Contains("cutscene"))
            Cutscene.current = new SceneObject("Cutscene").Add<Cutscene>();
        if (state == "talking")
            LifeformManager.Instance.ChangeWhoIsTalking();
        guard.animationConfig!.IsInvisible = state == "invisible";
        for (var round = 0; round < idleRounds; round++)
            guard.AniController!.Object.Send("Mec_IncreaseIdleCount");
        var library = guard.entAudio!.unitHurtLibrary!;
        library.playDelay = rule;

        guard.entAudio.PlayAudio(library, moods);

        Assert.Equal(isHeard, Heard().Length > 0);
    }
}
