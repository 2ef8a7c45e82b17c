using Game.Abilities;
using Tarnwick;
using static Script;

/// <summary>What a lesson can do in a battle beyond what the first one needs.</summary>
public sealed class LessonKitTests : IDisposable
{
    readonly TestRun run = new("Level_Outpost");

    public LessonKitTests() => run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 30);

    public void Dispose() => run.Dispose();

    static Control Known(TutButtonNames key) => TutorialUIElementsManager.Instance.GetUIElement(key)!;

    void PlayRound()
    {
        var round = TurnManager.Instance.turnsPassed;
        Make<TutorialTurnAction>().EndAlienTurn();
        run.Until(() => TurnManager.Instance.turnsPassed > round && TurnManager.Instance.waitsForPlayer, seconds: 120);
    }

    [Fact]
    public void Only_the_named_controls_work_and_tell_of_their_clicks_until_they_are_taken_back()
    {
        var lesson = Make<BattleTutorial>();
        var clicks = Make<OnTutorialSelectableUIClickedTrigger>(trigger => trigger.repeatingTrigger = true).onTriggered.Counted();
        var tab = Known(TutButtonNames.HUD_DRAWERBUTTON);
        run.Frames(1);

        lesson.ActivateSelectableUI(["Tab", "Tab"]);
        Assert.Equal([tab], HUD.Instance!.AllBelow<Control>().Where(control => control.IsUsable));
        run.Click(tab);
        Assert.Equal(2, clicks());

        lesson.DisactivateAllSelectables();
        tab.Interactable = true;
        run.Seconds(1);
        run.Click(tab);
        Assert.Equal((2, false), (clicks(), HUD.Instance.playerEntitySliderAnim!.slideAnimatorOpened));
    }

    [Fact]
    public void What_a_step_asks_for_in_vain_is_logged_and_changes_nothing()
    {
        var (lesson, lure) = (Make<BattleTutorial>(), Templates.Get("abilities/Lure")!.Get<Ability>()!);
        lesson.ActivateSelectableEntity("Matriarch");
        lesson.ActivateSelectableEntity("Nobody");
        lesson.ActivateSelectableTile(new(-9, 0, -9));
        FindInteractableObjects.Instance.Select(null);
        lesson.ActivateSelectableAbility(lure);
        FindInteractableObjects.Instance.Select(Named<Entity>("HighGuard").Object);
        lesson.ActivateSelectableAbility(lure);
        Make<InGameTutorialManager>().RunInGameTutorial("Flying");

        Assert.Equal(("Matriarch", null), (lesson.activeSelectableObject!.Name, lesson.activeSelectableAbility));
        Assert.Equal([
            "Selectable unit \"Nobody\" was not found", "Selectable tile at position \"<-9, 0, -9>\" was not found",
            "No unit selected while \"ActivateSelectableAbility\" is called.",
            "Unit selected while \"ActivateSelectableAbility\" is called is not an alien",
            "No lesson on InGameTutorialManager has the key \"Flying\"."], run.TakeErrors());
    }

    [Fact]
    public void A_keyed_lesson_goes_off_even_when_it_is_spent()
    {
        var trigger = Make<StartBattleTrigger>(made => made.triggered = true);
        var (told, key) = (trigger.onTriggered.Counted(), trigger.Object.Add<TriggerKey>());
        key.key = "Vents";
        trigger.Object.SetActive(false);
        Make<InGameTutorialManager>(manager => manager.triggers = [key]).RunInGameTutorial("Vents");
        Assert.Equal(1, told());
    }

    [Fact]
    public void Spawn_points_bring_a_human_every_turn_who_stands_frozen_until_he_is_sent_somewhere()
    {
        run.MakeHumansDummies();
        var wave = Make<TutorialWaveAction>(made => made.tutorialUnit = Templates.Get("lessons/battle/Sentry")!.Get<Entity>());
        var minds = Make<TutorialAIAction>(made =>
            made.tutorialAITemplate = Templates.Get("abilities/humans/minds/AiTutorial")!.Get<Ability>());
        var free = Named<Entity>("HighGuard").CurrentRoom!.AllBelow<Tile>()
            .FindAll(tile => tile.CanBeInvestigated && !tile.pathNode.IsObstructedByEntity(null));
        var (start, goal) = (free[0], free[1]);
        wave.AddSpawnPoint(start.gridObject);
        run.Frames(1);
        PlayRound();

        minds.AddEnemyAtTileToAffectedList(start.gridObject);
        wave.OverrideTutorialUnitStat(start.gridObject);
        minds.ForceAIMoveToTile(goal.gridObject);
        minds.FreezeAI();
        wave.ClearSpawnPoints();
        PlayRound();
        var sentry = Assert.Single(LifeformManager.Instance.HumanEntities, human => human.Name == "Sentry");
        Assert.Equal((start, 5, 0), (sentry.CurrentTile, sentry.MainAttack!.Damage, sentry.dodge));

        minds.UnFreezeAI();
        PlayRound();
        Assert.Equal(goal, sentry.CurrentTile);
    }

    [Fact]
    public void A_card_is_marked_by_a_part_of_its_unit_s_name()
    {
        var bridge = Make<TutorialUIBridge>(made => made.uiHighlightTemplate = Templates.Get("screens/battle/parts/Shimmer"));
        bridge.HighlightPlayerEntityCard("triar");
        Assert.Equal(["Matriarch"], Marked());
        bridge.RemoveHighlightPlayerEntityCard("TRIAR");
        Assert.Empty(Marked());

        static IEnumerable<string> Marked() => Scenes.All<PlayerEntityPrefab>()
            .Where(card => card.potraitImage.Object.Children.Count > 0).Select(card => card.Entity!.Name);
    }

    [Fact]
    public void The_button_for_a_transformation_is_paid_for_and_leads_on_once_if_the_bar_has_one()
    {
        var (bridge, next, grunt) = (Make<TutorialUIBridge>(), Make<StartBattleTrigger>(), Named<Entity>("Grunt"));
        var told = next.onTriggered.Counted();
        next.Object.SetActive(false);
        bridge.SetNextTutorialTriggerObject(next.Object);
        bridge.SetTutorialInstantiatedButton("EVOLVE");
        run.Seconds(1.1f);
        Assert.Contains("no button", Assert.Single(run.TakeErrors()));

        var biomass = BiomassManager.Instance.globalBiomass.Value;
        FindInteractableObjects.Instance.Select(grunt.Object);
        bridge.EnableTutorialEntityAbilityButtons(false);
        bridge.SetTutorialInstantiatedButton("EVOLVE");
        run.Seconds(1.1f);
        var button = Assert.Single(HUD.Instance!.abilityBar!.Buttons, button => button.Button.IsUsable);
        Assert.StartsWith("Transform To", button.Ability!.Name);
        Assert.Equal((biomass + 20, 0), (BiomassManager.Instance.globalBiomass.Value, told()));

        button.OnClick();
        Assert.Equal((1, false), (told(), button.Button.IsUsable));
    }

    [Fact]
    public void Controls_are_shown_and_hidden_after_a_second_whatever_is_asked()
    {
        List<TutButtonNames> keys = [TutButtonNames.HUD_DRAWERBUTTON];
        var tab = Known(keys[0]).Object;
        var action = Make<TutorialHUDAction>(made => made.selectablesToDisable = made.selectablesToEnable = keys);

        action.DisableSelectables(0);
        run.Seconds(0.9f);
        Assert.True(tab.Active);
        action.EnableSelectables(9);
        run.Seconds(0.2f);
        Assert.False(tab.Active);
        run.Seconds(1);
        Assert.True(tab.Active);
    }

    [Theory]
    [InlineData(false, false, "hidden")]
    [InlineData(false, true, "")]
    [InlineData(true, false, "")]
    [InlineData(true, true, "back")]
    public void The_control_key_puts_a_help_panel_away_or_leads_back_from_the_menus_own(bool ofMenu, bool paused, string expected)
    {
        var (panel, back) = (new SceneObject("Help"), Make<Button>());
        var clicks = back.OnClick.Counted();
        Make<TutorialPanel>(made => (made.tutorialPanel, made.pauseMenuTutorial, made.exitToPauseMenu) = (panel, ofMenu, back));
        if (paused)
            TimeManager.Instance.Pause();
        run.Frames(1);

        run.Press(Key.LeftControl);

        Assert.Equal(expected, (panel.Active ? "" : "hidden") + (clicks() == 1 ? "back" : ""));
    }

    [Fact]
    public void A_glow_rises_twice_as_fast_as_it_falls()
    {
        var picture = Make<TutSpriteGlow>().Object.Add<Picture>();
        run.Seconds(0.35f);
        Assert.Equal(0.3f, picture.Tint.A, 0.07f);
        run.Seconds(0.17f);
        Assert.Equal(0.95f, picture.Tint.A, 0.1f);
    }
}
