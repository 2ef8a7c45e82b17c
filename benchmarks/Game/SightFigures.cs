/*
 * Times how units look around in a level of 64 by 64 tiles with scattered walls. Garrison builds
 * it with the helpers of GridFigures and answers the one alien; the first figure renews the
 * guards' vision, and the second moves the alien through Step. Both work on the same level, and
 * the alien's position carries over between runs.
 */
using Tarnwick;

/// <summary>What every step of a unit sets off in a large level full of guards.</summary>
static class SightFigures
{
    public static IEnumerable<Figure> Figures
    {
        get
        {
            var alien = Garrison();
            yield return new("sight: 32 guards look anew, 64×64", TimeSpan.FromMilliseconds(1),
                () => EntityVision.UpdateAllVision(static unit => unit.faction == Faction.Human)) { Runs = 201 };

            var steps = 0;
            // The alien goes from x 2 to x 61 along z 30 and then starts again at 2, which keeps
            // it inside the level.
            yield return new("sight: a step of an alien there, with all vision and the fog", TimeSpan.FromMilliseconds(1),
                () => Step(alien, new(2 + steps++ % 60, 0, 30))) { Runs = 201 };
        }
    }

    static Entity Garrison()
    {
        GridFigures.Rooms(64, across: 1, up: 1);
        var managers = new SceneObject("Sight");
        managers.Add<VisionConeRendering>();
        managers.Add<DefaultPrefabs>().visionCone = Templates.Get("sight/Cone");
        managers.Add<FogOfWarManager>().visionCone = Templates.Get("marks/Watched")!.Get<SpriteRenderer>();
        // Makes 100 low and 200 high walls, moved half a tile along Z, and all before the battle
        // starts.
        for (var i = 0; i < 300; i++)
            GridFigures.Place(i % 3 == 0 ? "grid/LowWall" : "grid/Wall", Chance.Below(64), Chance.Below(64), Grid.Instance.Object)
                .Transform.Position += Vector3.UnitZ / 2;
        GridFigures.StartBattle();
        // Eight columns 7 apart and four rows 12 apart: guard 13 stands at x 43, z 21, turned by
        // 1170 degrees, which is 90.
        for (var i = 0; i < 32; i++)
            GridFigures.Spawn("units/LowGuard", 8 + i % 8 * 7, 9 + i / 8 * 12).Transform.Rotation = Maths.Yaw(90 * i);
        return GridFigures.Spawn("units/Grunt", 2, 30);
    }

    /// <summary>As a walk does it: the mover looks, and so do those who watch where it was or is.</summary>
    static void Step(Entity alien, Vector3 to)
    {
        // Kept before the move, because UpdateGridObjects changes the current tile.
        var from = alien.CurrentTile!;
        alien.Transform.Position = to;
        alien.UpdateGridObjects();
        alien.vision!.ForceUpdateVision();
        // The mover has just looked, so it is left out here.
        EntityVision.UpdateAllVision(other =>
            other != alien && (other.vision!.CanSeeTile(from) || other.vision.CanSeeTile(alien.CurrentTile!)));
        FogOfWarManager.Instance!.Recalculate();
    }
}
