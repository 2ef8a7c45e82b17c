using UI.Battle;

/// <summary>A lesson's step names controls by keys, wherever those controls stand.</summary>
public sealed class LessonKeyTests
{
    static Control? Known(TutButtonNames key) => TutorialUIElementsManager.Instance.GetUIElement(key);

    [Fact]
    public void Every_key_belongs_to_a_control_that_a_step_can_lock_and_point_at()
    {
        var missing = Enum.GetValues<TutButtonNames>().Except([TutButtonNames.NONE]).ToHashSet();
        using (var hub = new HubRun(Brood.Second))
            foreach (var way in (string[])["Battle/Open", "Hive/Open", "HuntingGrounds/Open"])
            {
                hub.Choose(way);
                Brood.HuntScreen.OrNone()?.StartHuntButton.Object.SetActive(true);
                TryAll();
                hub.Escape();
            }
        using var battle = new WaveRun().Enter("Saved/New");
        WaveRun.Matriarch.uiInfo!.Select();
        GroupAttack.Instance.executionButton!.SetActive(true);
        battle.Run.Frames(3);
        TryAll();

        Assert.Empty(missing);

        void TryAll()
        {
            foreach (var key in missing.Where(key => Known(key).Alive()))
            {
                var control = Known(key)!;
                control.SwitchForLesson(false);
                Assert.False(control.IsUsable, $"{key} stays open.");
                control.SwitchForLesson(true);
                Assert.True(control.Get<TutButton>()!.highlightObject!.ActiveSelf, $"{key} doesn't shimmer.");
                control.Highlight(false);
            }
            missing.RemoveWhere(key => Known(key).Alive());
        }
    }

    [Fact]
    public void An_ability_of_the_waves_that_a_step_locks_stays_locked_whatever_happens_in_the_battle()
    {
        using var battle = new WaveRun().Enter("Saved/New");
        BiomassManager.Instance.globalBiomass.Value = 100;
        WaveRun.Matriarch.uiInfo!.Select();
        battle.Run.Frames(3);
        var button = Known(TutButtonNames.HUD_ENTITYABILITY_SPAWNGRUNT)!;
        Assert.True(button.IsUsable);

        button.SwitchForLesson(false);
        BiomassManager.Instance.globalBiomass.Value = 99;
        battle.Run.Frames(3);
        battle.Run.Click(button);
        battle.Run.Frames(3);

        Assert.False(button.Get<ActiveAbilityButton>()!.abilityInstance!.isPicking);
    }
}
