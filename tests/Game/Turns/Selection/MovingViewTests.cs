using Tarnwick;

/// <summary>What lies under the pointer between two clicks, in a mission with its own camera.</summary>
public sealed class MovingViewTests
{
    [Fact]
    public void Who_moves_the_view_clicks_on_what_he_sees_then()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (unit, goal, pixel) = Point(run);
        Signals.Press(Key.W);
        run.Seconds(0.2f);
        Signals.Release(Key.W);
        run.Seconds(0.5f);
        run.Click(pixel);
        Assert.NotEqual(goal.Object, FindInteractableObjects.Instance.Interactable);
        Assert.False(unit.movement.IsMoving);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    [InlineData(-1, 0)]
    public void The_floor_keeps_still_for_a_quick_click_on_the_next_tile(int x, int y)
    {
        using var run = Raid.Begin("Level_Outpost");
        var (_, goal, _) = Point(run);
        var other = At((int)goal.Transform.Position.X + x, (int)goal.Transform.Position.Z + y);
        var pixel = Camera.Main!.ToScreen(other.Transform.Position).AsVector2();
        run.Seconds(0.26f);
        run.Click(pixel);
        Assert.Equal(other.Object, FindInteractableObjects.Instance.Interactable);
    }

    [Fact]
    public void A_click_on_the_points_that_a_way_leaves_means_the_floor_behind_them()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (unit, goal, _) = Point(run);
        run.Seconds(0.5f);
        var pixel = Hand.PlaceOf(goal.AllBelow<FloorSign>().Single());
        var behind = Grid.Instance.GetGridObject<Tile>(Camera.Main!.RayAt(pixel).AtHeight(0)!.Value)!;
        Assert.NotEqual(goal, behind);

        run.Click(pixel);
        Assert.Equal((behind.Object, false), (FindInteractableObjects.Instance.Interactable, unit.movement.IsMoving));
    }

    [Theory]
    [InlineData("chooses an alien")]
    [InlineData("aims an ability")]
    public void The_floor_keeps_still_for_who(string does)
    {
        using var run = Raid.Begin("Level_Outpost");
        var alien = Raid.Swarm.Find(unit => unit.HasLabel("Grunt"))!;
        if (does == "aims an ability")
            run.PointAt(alien.Object);
        run.Seconds(1);
        // The alien isn't in the picture's middle.
        LookAtPointCam.Instance.LookAtPoint = alien.Transform.Position + new Vector3(1, 0, 2.5f);
        run.Seconds(1);
        var tile = alien.CurrentTile!.pathNode.movementConnections.Select(static step => step.tile)
            .First(static tile => WorldTaps.At(Hand.PlaceOf(tile)) == tile.Object);
        var pixel = Hand.PlaceOf(tile);

        run.Click(does == "aims an ability"
            ? Hand.MiddleOf(Scenes.All<EntityAbilityButton>().Single(static button => button.Ability.OrNone()?.Prefab.OrNone()?.Name == "Lure"))
            : Hand.PlaceOf(alien));
        run.Seconds(0.5f);
        run.Click(pixel);

        Assert.Equal(tile.Object, FindInteractableObjects.Instance.Interactable);
    }

    [Fact]
    public void Whichever_alien_is_chosen_the_picture_in_which_the_outpost_opens_keeps_still()
    {
        using var run = Raid.Begin("Level_Outpost");
        run.Seconds(1);
        var view = LookAtPointCam.Instance.LookAtPoint;
        foreach (var alien in Raid.Swarm)
        {
            run.Click(Hand.PlaceOf(alien));
            run.Seconds(0.5f);
            Assert.Equal((alien.Object, view), (FindInteractableObjects.Instance.Selectable, LookAtPointCam.Instance.LookAtPoint));
        }
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(12, true)]
    [InlineData(12, true, true)]
    public void A_turn_begins_where_the_player_looks_unless_his_alien_is_out_of_the_picture(
        float away, bool isBrought, bool isInLocker = false)
    {
        using var run = Raid.Begin("Level_Outpost");
        run.MakeHumansDummies();
        var alien = Raid.Swarm.Find(unit => unit.HasLabel("Grunt"))!;
        run.PointAt(alien.Object);
        if (isInLocker)
        {
            Outpost.Put(alien, "0 9");
            run.Hide(alien, 0, 10);
        }
        run.Seconds(1);
        var view = LookAtPointCam.Instance.LookAtPoint = alien.Transform.Position + new Vector3(away, 0, 0);

        run.EndTurn();
        run.Seconds(1);

        Assert.Equal(alien.hidingSpot.OrNone()?.Object.OrNone() ?? alien.Object, FindInteractableObjects.Instance.Selectable);
        Assert.Equal(isBrought, Vector3.Distance(view, LookAtPointCam.Instance.LookAtPoint) > 0.1f);
    }

    static (Entity Unit, Tile Goal, Vector2 Pixel) Point(TestRun run)
    {
        var (unit, goal) = (Raid.Swarm[1], At(6, 2));
        unit.SetActionPoints(12);
        run.PointAt(unit.Object);
        run.Seconds(2);
        var pixel = Camera.Main!.ToScreen(goal.Transform.Position).AsVector2();
        run.Click(pixel);
        Assert.Equal(goal.Object, FindInteractableObjects.Instance.Interactable);
        return (unit, goal, pixel);
    }
}
