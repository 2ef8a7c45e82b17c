using Tarnwick;
using Tarnwick.Saving;

public sealed class AllContentTests
{
    [Fact]
    public void Everything_that_people_wrote_can_be_read()
    {
        using var run = new TestRun();

        Content.Check();

        Assert.Empty(Content.Problems);
    }

    [Fact]
    public void A_label_that_no_unit_has_is_told_and_the_search_for_it_hides_no_other_mistake()
    {
        using var run = new TestRun();
        using var content = new TestContent(
            ("grid/Room", ""), ("grid/TileMarker", ""), ("grid/floors/Metal", ""),
            ("units/Cat", "components: [Entity: { labels: [Cat] }]"), ("units/Dog", "trun: 90"),
            ("scenes/Yard", """
                children:
                  - Cat: { extends: units/Cat, components: [Entity: { labels: [Cat, Tom] }] }
                  - Bell: { components: [EntitySpawnedTrigger: { labels: [cat, Tom, Stray, Kitten, Tim] }] }
                  - Grid:
                      plan:
                        drawing: |
                          +   +
                            aK
                          +   +
                        rooms:
                          a: { name: Shed, floor: Metal, children: [Cat: { components: [Entity: { labels: [Stray] }] }] }
                        marks:
                          K: { extends: units/Cat, components: [Entity: { labels: [Cat, Kitten] }] }
                """));

        Content.Check();

        Assert.Equal(
            [
                "content/scenes/Yard.yaml:3:84: no label 'Tim'; nearest: Tom",
                "content/units/Dog.yaml:1:1: 'trun' means nothing here; nearest: turn",
            ],
            Content.Problems);
        run.TakeErrors();
    }

    [Fact]
    public void Every_template_can_be_made_run_saved_loaded_and_removed_in_a_battle()
    {
        // No more than that: it is saved and loaded along with each of them.
        using var ground = new ProvingGround();
        var run = ground.Run;
        var spot = LifeformManager.Instance.Matriarch!.CurrentTile!;
        var templates = Content.Addresses.Where(address => AssetKind.Of(address) is null && address != Layers.File
            && !address.StartsWith("scenes/", StringComparison.Ordinal)).ToList();
        Assert.Contains("units/Grunt", templates);
        var faults = new List<string>();

        foreach (var address in templates)
        {
            var copy = InstantiateWrapper.Instantiate(Templates.Get(address)!, spot.Transform.Position, Quaternion.Identity);
            copy.SetParent(spot.CurrentRoom!.Object);
            run.Frames(5);
            if (copy.Alive() && copy.WillBeSerialized() && copy.Tag != "NoSave")
                copy = Reloaded(copy);
            copy.Destroy();
            run.Frames(2);
            faults.AddRange(run.TakeErrors().Select(error => $"{address}: {error}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static SceneObject Reloaded(SceneObject copy)
    {
        var (name, hash, save) = (copy.Name, HashConversion.Object2Hash(copy), SaveManager.SaveGame("any", "", isAutosave: false));
        copy.DestroyNow();
        GameLoad.JSONToLevel(save);
        var copies = PrefabInstance.Instances.Living().FindAll(made => made.hash == hash);
        Assert.True(copies.Count == 1, $"A load has made {copies.Count} of {name}.");
        return copies[0].Object;
    }
}
