using Game;
using Tarnwick;

public sealed class StateBehaviourTests
{
    /// <summary>A figure that is in Rest until it is sent to Act or to Also; these two make a group.</summary>
    static TestContent Machine(string behaviour = "", string ofGroup = "") => new(("animators/Test", $$"""
        parameters: { Flag: Bool, CanMove: Bool, IsScared: Bool, Count: Int, Share: Float }
        layers:
          Base:
            states: { Rest: {}, Act: { behaviours: [{{behaviour}}] }, Also: {} }
            groups: { Busy: { states: [Act, Also], behaviours: [{{ofGroup}}] } }
          Arms: { weight: 0, states: { None: {} } }
        """));

    static Animator Figure(SceneObject? parent = null)
    {
        var figure = new SceneObject("Figure", parent).Add<Animator>();
        figure.Machine = Content.Get<StateMachine>("animators/Test");
        return figure;
    }

    [Theory]
    [InlineData("Movement", "CanMove", 1, 0)]
    [InlineData("MecBehaviour_GetScared", "IsScared", 0, 1)]
    [InlineData("Mec_SetBool: { parameter: Flag, value: true }", "Flag", 1, 1)]
    [InlineData("Mec_SetParameterValue: { paramToChange: Count, paramValue: -2.7 }", "Count", -2, -2)]
    [InlineData("Mec_SetParameterValue: { paramToChange: Share, paramValue: 0.5, changeOn: OnExitState }", "Share", 0, 0.5f)]
    [InlineData("Mec_SetParameterValue: { paramToChange: Flag, paramValue: 1 }", "Flag", 0, 0)]
    [InlineData("Mec_RandomAnimation: { randomAni: Share, randomType: Float, minValue: 2.6, maxValue: 3.3 }", "Share", 3, 3)]
    [InlineData("Mec_RandomAnimation: { randomAni: Count, minValue: 2.1, maxValue: 2.8 }", "Count", 2, 2)]
    [InlineData("MecBehaviour_SetLayer: { layerName: Arms, desiredLayerWeight: 0.8 }", "Arms", 0.8f, 0)]
    [InlineData("MecBehaviour_SetLayer: { layerName: Arms, setImmediately: false }", "Arms", 0.5f, 0)]
    [InlineData("MecBehaviour_SetLayer: { layerName: Legs }", "Arms", 0, 0)]
    public void A_state_tells_its_animator(string behaviour, string what, float during, float after)
    {
        using var content = Machine(behaviour);
        using var run = new TestRun();
        var figure = Figure();

        figure.Play("Act");
        run.Frames(10);
        Assert.Equal(during, Value(), 0.001f);
        figure.Play("Rest");
        Assert.Equal(after, Value());

        float Value() => what == "Arms" ? figure.GetWeight(1) : figure.GetFloat(what) + figure.GetInt(what) + (figure.GetBool(what) ? 1 : 0);
    }

    [Fact]
    public void Two_of_a_kind_each_get_their_own_pace_back()
    {
        using var content = Machine("Mec_AlterMoveSpeed: { newWalkSpeed: 9 }");
        using var run = new TestRun();
        var units = Enumerable.Range(2, 2).Select(pace => new SceneObject("Unit").Add<Entity>()).ToList();
        (units[0].movement.walkSpeed, units[1].movement.walkSpeed) = (2, 3);
        var figures = units.ConvertAll(unit => Figure(unit.Object));

        figures.ForEach(figure => figure.Play("Act"));
        Assert.Equal([9, 9], units.Select(unit => unit.movement.walkSpeed));
        figures.ForEach(figure => figure.Play("Rest"));

        Assert.Equal([2, 3], units.Select(unit => unit.movement.walkSpeed));
    }

    [Fact]
    public void What_a_state_has_hidden_is_what_it_shows_again()
    {
        using var content = Machine("Mec_InvisibleDuringState");
        using var run = new TestRun();
        var figure = Figure();
        var (body, hat) = (new SceneObject("Body", figure.Object), new SceneObject("Hat", figure.Object));
        body.Add<MeshRenderer>();
        hat.Add<MeshRenderer>();

        figure.Play("Act");
        Assert.Equal((false, true), (body.Active, hat.Active));
        figure.Play("Rest");

        Assert.True(body.Active);
    }

    [Theory]
    [InlineData(true, "on off")]
    [InlineData(false, "on off on off")]
    public void A_torch_goes_by_its_group_or_by_each_state(bool byGroup, string expected)
    {
        using var content = Machine(ofGroup: $"Mec_ToggleAccessoryVars: {{ effect: Torch, effectOnExit: false, isStateMachine: {(byGroup ? "true" : "false")} }}");
        using var run = new TestRun();
        var (unit, told) = (new SceneObject("Unit").Add<Entity>(), new List<string>());
        unit.events.onToggleAccessory.Add((_, on) => told.Add(on ? "on" : "off"));
        var figure = Figure(unit.Object);

        foreach (var state in (string[])["Act", "Also", "Rest"])
            figure.Play(state);

        Assert.Equal(expected, string.Join(' ', told));
    }

    [Fact]
    public void A_state_sets_a_civilian_to_the_work_that_he_stands_at()
    {
        using var run = new TestRun("Level_Outpost");
        var work = Scenes.All<InterestPoint>().Single(point => point.HasAvailableInteracts);
        var civilian = Templates.Get("units/Civilian")!.Copy(work.Transform.Position, Quaternion.Identity);
        run.Seconds(1);

        new Mec_AssignToInterestPoint().OnEnter(civilian.Below<Animator>()!, "Arrive");

        Assert.Equal(work, civilian.Get<Unit>()!.CivInterestPoint);
    }

    [Fact]
    public void A_frightened_civilian_drops_one_mug_and_heavy_armour_whirs_only_while_it_walks()
    {
        using var run = new TestRun("Level_Outpost");
        var civilian = Raid.Garrison.Single(human => human.HasLabel("Civilian")).AniController!;
        for (var frights = 0; frights < 2; frights++)
        {
            civilian.SetBool("IsScared", false);
            civilian.SetInt("AlertState", (int)Unit.AlertState.Alert);
            run.Until(() => civilian.GetBool("IsScared"));
        }
        var mug = Assert.Single(Scenes.All<GridObject>(), thing => thing.Name.StartsWith("Mug", StringComparison.Ordinal));
        Assert.Equal(civilian.entity!.CurrentTile, mug.tile);

        var armour = Templates.Get("looks/ArmouredGuard")!.Copy().Get<Animator>()!;
        armour.Machine = Content.Get<StateMachine>("animators/ArmouredGuard");
        armour.SetFloat("MoveSpeed", 1);
        run.Seconds(1);
        var motor = Assert.Single(Sounds.Playing("guard/Motor"));
        Assert.Equal(1, motor.Volume);
        armour.SetFloat("MoveSpeed", 0);
        run.Until(() => !motor.Alive(), seconds: 1);
    }
}
