/*
 * Stages small scenes on a ProvingGround and checks which copies of templates a load brings back,
 * and where. Most tests set up a situation, wait until the copy in question exists or is gone, and
 * then reload. AssertALoadBringsTheSameCopies compares the sorted Copies from before and after;
 * props and flashes are checked directly, as Copies does not list them.
 */
using Game;
using Tarnwick;
using static ProvingGround;

/// <summary>What is made in play is made anew by a load, at the origin, unless something of its own says where it belongs.</summary>
public sealed class SavedCopyTests : IDisposable
{
    readonly ProvingGround ground = new();

    public void Dispose() => ground.Dispose();

    /// <summary>
    /// Counts only living copies that carry an Entity not exiled or an OverwatchTile. Positions are
    /// part of the text, so a copy brought back at the origin shows as a difference.
    /// </summary>
    static List<string> Copies => [.. PrefabInstance.Instances.Living()
        .Where(copy => copy.Get<Entity>().OrNone() is { isExiled: false } || copy.Get<OverwatchTile>().Alive())
        .Select(copy => $"{copy.Name} at {copy.Transform.Position:F1}").Order()];

    void AssertALoadBringsTheSameCopies()
    {
        var before = Copies;
        ground.Reload();
        Assert.Equal(before, Copies);
        // Settles only after the comparison, so the copies are judged as the load left them.
        ground.Settle();
    }

    [Fact]
    public void The_sign_of_one_who_lies_in_wait_stays_on_his_tile()
    {
        ground.Use(ground.Place("Grunt", 4, 2), "abl_active_swmOverwatch");

        AssertALoadBringsTheSameCopies();
    }

    [Fact]
    public void A_pile_that_was_eaten_stays_gone()
    {
        var striker = ground.Place("Striker", 3, 2, facing: 90);
        ground.Place("LowGuard", 9, 2, facing: 270);
        ground.Strike(striker, ground.Place("Civilian", 4, 2, facing: 90));
        ground.Run.Until(() => All("Pile").Count > 0, seconds: 20);
        // As on the wave map: the tag that it gets when it is eaten counts only below a root.
        All("Pile").Single().Object.SetParent(Grid.Instance.Object);
        ground.Run.Seconds(1);
        // The civilian died on tile (4,2), so walking there makes the striker eat the pile.
        ground.Walk(striker, 4, 2);
        ground.Run.Until(() => All("Pile").Count == 0);

        AssertALoadBringsTheSameCopies();
    }

    [Fact]
    public void What_a_civilian_drops_in_his_fright_lies_there_after_a_load_under_the_fog_of_its_tile()
    {
        var place = new Vector3(4, 0, 2);
        // Sets the animation state directly, which makes him drop the prop without any enemy in
        // sight.
        ground.Place("Civilian", 4, 2).AniController!.SetInt("AlertState", (int)Unit.AlertState.Alert);
        ground.Run.Until(() => Scenes.First<DroppedProp>().Alive());

        ground.Reload();

        var mug = Assert.Single(Scenes.All<DroppedProp>()).Get<MeshRenderer>()!;
        Assert.Equal(place, mug.Transform.Position);
        // Position alone does not show that the prop knows its tile again; darkening that tile
        // must hide the prop's renderer as well.
        mug.Get<GridObject>()!.tile!.tileFOW.BlackoutTile();
        Assert.Equal(FogShade.Hidden, mug.Shade);
    }

    [Fact]
    public void The_flash_of_a_moment_does_not_come_back_at_the_origin()
    {
        ground.Place("Grunt", 4, 2).health.data.Value = 1;
        ground.Use(ground.Place("Matriarch", 3, 2), "Mend");
        // The load has to fall while the flash is alive, or its absence afterwards would prove
        // nothing.
        ground.Run.Until(() => Scenes.Object("Heal").Alive());

        ground.Reload();

        Assert.DoesNotContain(PrefabInstance.Instances, copy => copy.prefab.Name == "Heal");
    }

    [Fact]
    public void A_fight_goes_on_after_a_load_in_every_round()
    {
        // The index serves as the row: the aliens stand at x 3 in rows 0 to 3, the guards at x 6
        // in rows 0 to 4, facing each other.
        foreach (var (y, kind) in ((string[])["Grunt", "Striker", "Goliath", "Disruptor"]).Index())
            ground.Place(kind, 3, y, facing: 90);
        foreach (var (y, kind) in ((string[])["LowGuard", "HighGuard", "StrikerGuard", "ControllerGuard", "ArmouredGuard"]).Index())
            ground.Place(kind, 6, y, facing: 270);

        for (var round = 0; round < 4; round++)
        {
            // Once either side has nobody left to pick, the strike is skipped, but the round and
            // the load still take place.
            if (All("Alien").Find(alien => alien.IsAlive && alien.Name != "Matriarch").OrNone() is { } alien
                && All("Human").Find(human => human.IsAlive).OrNone() is { } human)
                ground.Strike(alien, human);
            ground.Round();
            ground.Run.Seconds(4);
            // Reloads within the loop, so rounds two to four are fought by units that have
            // themselves been loaded.
            AssertALoadBringsTheSameCopies();
        }
    }
}
