using static InterestAniConfig.InterestAniTypeEnum;

public sealed class InterestPointTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(false, 0, "Desk")]
    [InlineData(false, 2, "0 1")]
    [InlineData(true, 1, "Desk Desk 0")]
    public void Its_places_are_those_below_it_else_its_own(bool hasOwn, int below, string places)
    {
        var desk = Desk(hasOwn, below);
        Assert.Equal(places, string.Join(' ', desk.AvailableInteractPoints.Select(place => place.Name)));
    }

    [Fact]
    public void Only_a_free_place_is_given_out()
    {
        var desk = Desk(hasOwn: false, below: 5);
        var places = desk.interactPoints;
        (places[0].isOccupied, places[1].isTarget, places[2].enabled) = (true, true, false);
        places[3].Object.SetActive(false);
        Assert.All(Enumerable.Range(0, 10), _ => Assert.Same(places[4], desk.AssignInteractionPoint()));

        places[4].isOccupied = true;
        Assert.False(desk.HasAvailableInteracts);
        Assert.Null(desk.AssignInteractionPoint());
    }

    [Fact]
    public void A_worker_does_what_its_tools_allow()
    {
        var desk = Desk(hasOwn: false, below: 0);
        var worker = new SceneObject("Worker");
        worker.SetActive(false);
        var unit = worker.Add<Entity>();
        var looks = worker.Add<EntityAnimationConfig>();
        looks.modelPrefab = new("Model", new Transform());
        var torch = new SceneObject("Torch", looks.modelPrefab).Add<ModelOption>();
        (torch.modelOptionType, torch.optionName, torch.hash) = (ModelOption.ModelOptionType.Accessory, "Torch", "MO_torch");
        looks.prefabAccessories = [torch];
        worker.SetActive(true);
        run.Frames(2);
        IEnumerable<float> Seen() => Enumerable.Range(0, 30).Select(_ => desk.InteractAnimation(unit)).Distinct().Order();

        desk.interestPointAnimations = [Work(UseMicroWave, ""), Work(Binoculars, "MO_glass")];
        Assert.Equal([(float)UseMicroWave], Seen());
        desk.interestPointAnimations.AddRange([Work(Welding, "MO_torch"), Work(Scoop, "MO_torch")]);
        Assert.Equal([(float)Welding, (float)Scoop], Seen());
    }

    static InterestAniConfig Work(InterestAniConfig.InterestAniTypeEnum kind, string tool) =>
        new() { interestAniType = kind, modelOptionHash = tool };

    static InterestPoint Desk(bool hasOwn, int below)
    {
        var desk = new SceneObject("Desk");
        if (hasOwn)
            desk.Add<InteractionPoint>();
        for (var i = 0; i < below; i++)
            new SceneObject($"{i}", desk).Add<InteractionPoint>();
        return desk.Add<InterestPoint>();
    }
}
