using Tarnwick;

public sealed class DeveloperToolTests
{
    [Theory]
    [InlineData("Lamp", "Object: Hall/Lamp")]
    [InlineData("Hall/Lamp. followTargetCustom", "Component: FollowTargetCustom on Hall/Lamp")]
    [InlineData("Lamp..FollowTargetCustom.offset =  1 2 3  ", "Set field \"offset\" to <1, 2, 3>")]
    [InlineData("Lamp.TransformLerp.enabled = false", "Setting property \"enabled\" to False")]
    [InlineData("Lamp.FollowTargetCustom = 3", "Can't set value; it is not a field/property!")]
    [InlineData("Lamp.FollowTargetCustom.ofset = 3", "Can't set value; it is not a field/property!")]
    [InlineData("Lamp.InstantiatePrefabs.prefabs = 3", "Can't set value; a List`1 can't be written as text!")]
    [InlineData("Desk.Entity", "Could not find object: Desk")]
    public void A_command_prints_or_sets(string command, string answer)
    {
        using var run = new TestRun();
        var lamp = new SceneObject("Lamp", new SceneObject("Hall"));
        lamp.Add<FollowTargetCustom>();
        lamp.Add<TransformLerp>();
        lamp.Add<InstantiatePrefabs>();
        using var lines = new LogLines();

        Command.Send(command);

        run.TakeErrors();
        Assert.Equal(answer, lines[^1]);
    }

    [Fact]
    public void Whoever_holds_an_object_is_found()
    {
        using var run = new TestRun();
        var lost = new SceneObject("Lost");
        new SceneObject("Maker").Add<InstantiatePrefabs>().prefabs.AddRange([new SceneObject("Other"), lost]);
        var prefabs = new SceneObject("Markers").Add<Prefabs>();
        prefabs.investigateTilePrefab = lost;
        new SceneObject("Selector").Add<InspectorSelector>().onBoolTrue.Wired
            .Add(new() { Target = lost, Call = "SetActive" });

        var found = ReferenceFinder.ScanGameObject(lost, prettySort: true);

        Assert.Equal(
            [("Maker", "Prefabs", 1, ""), ("Markers", "Investigate Tile Prefab", -1, ""), ("Selector", "On Bool True", 0, "SetActive")],
            found.Select(one => (one.Path, one.Field, one.element, one.method)));
    }
}
