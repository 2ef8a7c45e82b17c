using Tarnwick;

/// <summary>A turn waits for much of what figures do, so none of it may fail to come or to end.</summary>
public sealed class UnitFigureTests
{
    public static TheoryData<string> Figures =>
        [.. Content.In("units").Where(address => Content.Read(address)["components"].Items
            .Any(component => component.Label == "EntityAnimationConfig" && component.Body["modelPrefab"].Exists))];

    [Theory, MemberData(nameof(Figures))]
    public void A_figure_keeps_nobody_waiting(string address)
    {
        using var run = new TestRun();
        var unit = Make(address);
        var figure = unit.AniController!;
        Assert.Single(unit.AllBelow<ModelOption>(), option => option.SkinSelected);

        // Each ends by itself, well before its time is over.
        Wait("Spawn", figure.WaitForAniEnd("Spawn", 3), 2.5f);
        figure.SetTrigger("Attack");
        Wait("the blow", figure.WaitForAniEvent("Attack", 5), 2);
        Wait("Attack", figure.WaitForAniEnd("Attack", 5), 2);
        figure.SetTrigger("HideToggle");
        run.Seconds(2);
        figure.SetTrigger("HideToggle");
        Wait("ExitHiding", figure.WaitForAniEnd("ExitHiding", 5), 3);
        figure.SetBool("LookAround", true);
        Wait("a look around", figure.WaitForAniEvent("LookComplete", 6), 4);
        figure.SetBool("LookAround", false);
        Wait("LookAround", figure.WaitForAniEnd("LookAround", 5), 1);
        Assert.Equal("", unit.animationConfig!.currentAnimation);

        void Wait(string what, IEnumerator routine, float seconds)
        {
            var wait = figure.Run(routine);
            for (; seconds > 0 && !wait.IsDone; seconds -= 1 / 60f)
                run.Frames(1);
            Assert.True(wait.IsDone, $"{unit.Name} still isn't done with {what}.");
        }
    }

    [Theory, MemberData(nameof(Figures))]
    public void The_dead_leave_play_and_their_biomass_stays(string address)
    {
        using var run = new PlayerRun().SignedIn();
        var unit = Make(address);
        unit.biomassWorth = 5;
        run.Seconds(1);

        unit.health.data.Value = 0;

        run.Until(() => unit.isExiled, seconds: 9);
        Assert.Single(LifeformManager.Instance.AllEntities, other => other.HasLabel("Pile") && other.biomassWorth == 5);
    }

    static Entity Make(string address)
    {
        var manager = new SceneObject("Mutagen", new Transform());
        manager.Add<Singleton>().singletonType = manager.Add<MutagenManager>();
        manager.Copy();
        return Templates.Get(address)!.Copy().Get<Entity>()!;
    }
}
