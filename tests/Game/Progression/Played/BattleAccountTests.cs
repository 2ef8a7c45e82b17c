using Tarnwick;
using Tarnwick.Saving;
using ZORV_HORDE.UI;
using static WaveRun;

/// <summary>What battles bring the account, which no load takes back.</summary>
public sealed class BattleAccountTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_done_again_after_Continue_has_paid_and_counted(bool endsTheProgram)
    {
        using var battle = new WaveRun(inHub: AskForAll).Enter("Saved/New");
        Matriarch.SetHealth(999);
        battle.Run.EndTurn();
        battle.Run.Seconds(1);
        var begun = Account(battle.Run);
        DoAll(battle.Run);
        var once = Account(battle.Run);
        Assert.NotEqual(begun, once);

        if (endsTheProgram)
            battle.Restart();
        else
        {
            LoadLevel.Leave();
            battle.Run.Reach(LoadLevel.MenuScene);
        }
        battle.Enter("Saved/Continue");
        DoAll(battle.Run);
        Assert.Equal(once, Account(battle.Run));
    }

    [Fact]
    public void Mutagen_that_the_backend_refuses_once_is_paid_with_the_next_and_not_again_after_a_crash()
    {
        using var battle = new WaveRun().Enter("Saved/New");
        Matriarch.SetHealth(999);
        battle.Run.EndTurn();
        Assert.True(Attackers.Count >= 2);
        var expected = Purse(battle) + Attackers.Take(2).Sum(unit => unit.mutagenWorth);
        RefuseNextPay();
        KillTwo();
        Assert.Single(battle.Run.TakeErrors());
        Assert.Equal(expected, Purse(battle));

        battle.Restart();
        battle.Enter("Saved/Continue");
        Matriarch.SetHealth(999);
        KillTwo();
        Assert.Equal(expected, Purse(battle));

        void KillTwo()
        {
            foreach (var man in Attackers.Take(2).ToList())
            {
                man.health.data.Value = 0;
                battle.Run.Seconds(4);
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_lost_battle_was_refused_is_kept_for_the_next_start(bool isRefusedForLong)
    {
        using var battle = new WaveRun().Enter("Saved/New");
        Matriarch.SetHealth(999);
        battle.Run.EndTurn();
        battle.Run.EndTurn();
        var purse = Purse(battle);
        var line = RefuseNextPay();
        if (isRefusedForLong)
            line.Answer("PayInBattle", new BackendError(BackendError.Unsaved, "The disk is full."));
        GameStateManager.Instance.End(GameState.Loss);
        battle.Run.Seconds(1);
        line.Answer("PayInBattle", null);
        var (owed, experience) = (GameStateManager.Instance.Reward!.Mutagen, Player.userXP.userXP.playerXP);
        Assert.True(owed > 0 && GameStateManager.Instance.Reward.IsRefused);
        battle.Run.Seconds(5);
        battle.Run.TakeErrors();

        battle.Restart();
        Assert.Equal(experience, Player.userXP.userXP.playerXP);
        battle.Enter("Saved/New");
        Matriarch.SetHealth(999);
        battle.Run.EndTurn();
        var man = Attackers.First(unit => unit.mutagenWorth > 0);
        man.health.data.Value = 0;
        battle.Run.Seconds(4);
        Assert.Equal(purse + owed + man.mutagenWorth, Purse(battle));
    }

    [Fact]
    public void A_booster_given_back_a_chest_and_a_level_that_a_full_disk_refuses_come_with_what_is_paid_next_and_once()
    {
        using var battle = new WaveRun(inHub: () => Player.GrantItem(["BoosterAPRare"])).Enter("Saved/New");
        Matriarch.SetHealth(999);
        battle.Run.EndTurn();
        var booster = Player.userInventory.data.inventory!.Inventory.Find(IsBooster)!;
        GlobalEventsManager.Instance.onBoosterEquip.Raise(InventoryItemData.Of(booster)!);
        battle.Run.Seconds(1);
        LoadLevel.Leave();
        battle.Run.Reach(LoadLevel.MenuScene);
        battle.Run.Seconds(1);
        Assert.Equal((0, 0, 0), Owned());

        // What stands where the account is to be written stops root, too.
        var block = Directory.CreateDirectory(Path.Combine(UserFolder.SharedPath, "players", $"{Player.USER_ID}.json.new"));
        battle.Enter("Saved/Continue");
        VFXEventManager.OnBossChestGrant.Raise(default, Wave.WaveFlag.HasBoss, BossChestTypes.Rare);
        battle.Run.Seconds(1);
        GameStateManager.Instance.End(GameState.Victory);
        battle.Run.Seconds(1);
        block.Delete();
        battle.Run.Seconds(5);
        battle.Run.TakeErrors();

        // That it was won couldn't be written into its save.
        battle.Restart();
        battle.Enter("Saved/Continue");
        Attackers[0].health.data.Value = 0;
        battle.Run.Seconds(4);
        Assert.Equal((1, 1, 1), Owned());
        GameStateManager.Instance.End(GameState.Victory);
        battle.Restart();
        Assert.Equal((1, 1, 1), Owned());

        static bool IsBooster(ItemInstance item) => item.ItemId == "BoosterAPRare";
        static (int, int, int) Owned() => (Player.userInventory.data.inventory!.Inventory.Count(IsBooster),
            Player.userInventory.data.inventory.Inventory.Count(item => item.ItemId == "BossChestRare"), Player.userWaveLevelProgress);
    }

    [Fact]
    public void A_saved_mission_remembers_what_it_has_paid_whatever_is_played_between()
    {
        using var battle = new WaveRun();
        Enter(Campaign.OutpostScene);
        battle.Run.Save("mine");
        battle.Restart();

        Enter("", "mine");
        KillOne();
        Enter("Level_0_Training");
        KillOne();
        var account = Account(battle.Run);
        battle.Restart();
        Enter("", "mine");
        KillOne();
        Assert.Equal(account, Account(battle.Run));

        void Enter(string scene, string slot = "")
        {
            LoadLevel.Enter(scene, slot);
            battle.Run.ReachBattle();
            battle.Run.SkipCutscenes();
            battle.Run.Seconds(1);
        }
        void KillOne()
        {
            Raid.Garrison[0].health.data.Value = 0;
            battle.Run.Seconds(4);
        }
    }

    /// <summary>One of each that can be done in a turn.</summary>
    static void DoAll(TestRun run)
    {
        BiomassManager.Instance.globalBiomass.Value = 200;
        Map.Sections.Find(section => section.isUnlock)!.Sides.First().Doors[0].Unlock();
        Use(Matriarch, "abl_active_spawnGrunt");
        Use(Raid.Swarm.Find(unit => unit.HasLabel("Grunt"))!, "Transform To Disruptor");
        Raid.Garrison.First(unit => unit.HasLabel("Civilian")).health.data.Value = 0;
        Attackers[0].health.data.Value = 0;
        run.Seconds(4);
        run.UntilOrdersAreTaken();

        void Use(Entity user, string name)
        {
            var ability = user.abilities!.GetFirstAbilityInstance(name)!;
            run.Orders.Use(ability, ProvingGround.Pickable(user, name).FirstOrDefault().OrNone() ?? user.Object);
            run.UntilOrdersAreTaken();
        }
    }

    static string Account(TestRun run)
    {
        Player.UserWallet.UpdateVirtualCurrency();
        Player.userXP.SyncDataFromServer();
        Player.userChallengesData.SyncDataFromServer();
        run.Seconds(0.5f);
        return $"{Player.Mutagen.data.Value} mutagen, {Player.userXP.userXP.playerXP} experience, "
            + string.Join(", ", Achievements.Instance!.intStatSetup.Select(figure => $"{figure.identifier} {figure.value}"))
            + string.Concat(Player.userChallengesData.challenges.userWeeklyEvents.Select(task => $", {task.id.Split('.')[^1]} {task.progress}"));
    }

    static Line RefuseNextPay()
    {
        var line = Line.To(Backend.Client);
        NetworkManager.Instance.NetworkService = new PlayFabNetworkService((IBackendClient)(object)line, new NoPlatformAccount(), "");
        line.RefuseOnce("PayInBattle");
        return line;
    }

    static int Purse(WaveRun battle)
    {
        Player.UserWallet.UpdateVirtualCurrency();
        battle.Run.Seconds(0.5f);
        return Player.Mutagen.data.Value;
    }
}
