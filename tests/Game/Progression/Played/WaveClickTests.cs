using Game;
using Tarnwick;
using static WaveRun;

/// <summary>What stood between a player's clicks and what he meant in the second level, where all is close together.</summary>
public sealed class WaveClickTests : IDisposable
{
    readonly WaveRun battle = new WaveRun(level: 1).Enter("Saved/New");

    public WaveClickTests()
    {
        Matriarch.SetHealth(999);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
    }

    public void Dispose() => battle.Dispose();

    static LookAtPointCam View => LookAtPointCam.Instance;

    [Theory]
    [InlineData("a vent")]
    [InlineData("a locked door")]
    public void A_click_on_a_pile_or_on_its_sign_means_the_pile_and_not_what_stands_behind(string obstacle)
    {
        var ahead = Camera.Main!.Transform.Forward;
        var tile = (obstacle == "a vent"
            ? Vent.allVents.Select(vent => (vent.Transform.Position, vent.hidingSpot.ExternalTile!))
            : Doorsteps.Select(at => (at.Door.DoorMiddle, at.Tile)))
            .First(at => IsAtHome(at.Item2) && Vector3.Dot(at.Item1 - at.Item2.Transform.Position, ahead) > 0.3f).Item2;
        Templates.Get("PlayerUnits/BiomassPileLvl2")!.Copy(tile.Transform.Position + 0.15f * Vector3.UnitY, Quaternion.Identity);
        View.LookAtPoint = tile.Transform.Position - 3 * Maths.Normalise(ahead with { Y = 0 });
        battle.Run.Seconds(0.5f);

        foreach (var height in (float[])[0.3f, 1])
        {
            FindInteractableObjects.Instance.ResetSelections();
            battle.Run.Click(Camera.Main.ToScreen(tile.Transform.Position + height * Vector3.UnitY).AsVector2());
            battle.Run.Seconds(0.3f);
            Assert.Equal(tile.Object, FindInteractableObjects.Instance.Interactable);
        }
    }

    static bool IsAtHome(Tile tile) => tile.CurrentRoom.OrNone()?.CurrentSection == Matriarch.CurrentRoom!.CurrentSection;

    /// <summary>At the locked doors around the part in which the battle begins.</summary>
    static IEnumerable<(Door Door, Tile Tile)> Doorsteps => Door.doors.Living().Where(door => door.isLocked)
        .SelectMany(door => door.sideA.Concat(door.sideB).Select(side => side.tile).Living().Where(IsAtHome)
            .Select(tile => (door, tile)));
}
