using Tarnwick;
using Tarnwick.Saving;

/// <summary>From these places, everything in the game can be opened.</summary>
static class Places
{
    public static readonly Dictionary<string, Func<TestRun>> All = new()
    {
        ["hub"] = Hub,
        ["hub on the first day"] = () => new HubRun(Brood.Second, mutagen: 100).Run,
        ["front menu"] = () => WithSaves(new("MainMenu")),
        ["valley"] = () => WithSaves(Campaign.Board(() => Campaign.Of("Level_1_Mission01").Win())),
        ["mission won"] = () => Campaign.Board(() =>
        {
            Campaign.Of(Campaign.OutpostScene).Win();
            Campaign.Of(Campaign.OutpostScene).missionEvaluationFlag = true;
        }),
        ["mutations"] = () => Campaign.Board(() => Campaign.Of("Level_1_Mission01").Win(), "MutagenMenu"),
        ["mission"] = () => Battle(Campaign.OutpostScene),
        ["mission's menu"] = () => Battle(Campaign.OutpostScene, run => run.Press(Key.Escape)),
        ["mission lost"] = () => Battle(Campaign.OutpostScene, _ => LifeformManager.Instance.Matriarch!.Kill()),
        ["waves"] = () => Battle(SaveManager.HordeScene),
        ["waves' menu"] = () => Battle(SaveManager.HordeScene, run => run.Press(Key.Escape)),
        ["waves lost"] = () => Battle(SaveManager.HordeScene, _ => LifeformManager.Instance.Matriarch!.Kill()),
    };

    /// <summary>With something to buy, to claim, to open and to lose.</summary>
    static TestRun Hub()
    {
        var hub = new HubRun(Brood.Last, 5000, 5000, "BoosterAPCommon", "BoosterHealthLegendary", "AccessoryNightGoggles", "BossChestUncommon");
        foreach (var task in HubRun.Player.userChallengesData.challenges.userDailyEvents.Take(2))
            task.progress = task.condition;
        hub.Pass(TimeSpan.FromHours(9));
        Menus.HaveWaves("me_ZORV_HORDE_SAVE");
        return hub.Run;
    }

    static TestRun WithSaves(TestRun run)
    {
        foreach (var slot in (string[])["a", "b"])
            _ = SaveManager.SaveGameToSlot(slot, slot, isAutosave: false, pretty: true);
        return run;
    }

    static TestRun Battle(string scene, Action<TestRun>? then = null)
    {
        var run = new TestRun();
        NetworkManager.Instance.NetworkService.UpdateTutorialStatus("TutorialComplete", PlayerState.Instance.isTutorialComplete = true);
        run.Open(scene);
        run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 60);
        then?.Invoke(run);
        run.Seconds(4);
        return run;
    }
}
