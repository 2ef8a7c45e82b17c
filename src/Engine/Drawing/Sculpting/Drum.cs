/*
 * Gives a cylinder or cone in two forms: as a distance from its surface, negative inside, and as a
 * mesh of triangles. Both take the radius at a height from one straight-line rule, so they follow
 * the same side. Distances are found in the drum's own upright frame, so a point is turned back
 * first; mesh places are built upright and turned last.
 */
namespace Engine;

/// <summary>A cylinder with rounded rims, upright until it is turned; with a taper a cone.</summary>
/// <param name="taper">How wide its top is, as a share of its foot.</param>
sealed class Drum(Vector3 centre, float radius, float halfHeight, float taper, float round, Quaternion turn)
    : Solid(centre - Reach(radius, halfHeight, taper, turn), centre + Reach(radius, halfHeight, taper, turn))
{
    readonly Quaternion back = Quaternion.Conjugate(turn);

    /// <summary>The direction away from its side, seen in a cut: outward and up.</summary>
    readonly Vector2 slope = Vector2.Normalize(new(2 * halfHeight, radius * (1 - taper)));

    static Vector3 Reach(float radius, float halfHeight, float taper, Quaternion turn) =>
        Turned.Reach(new Vector3(radius * MathF.Max(taper, 1)) with { Y = halfHeight }, turn);

    float RadiusAt(float height) => radius * float.Lerp(1, taper, (height / halfHeight + 1) / 2);

    protected override float Outside(Vector3 p, float least)
    {
        var q = Vector3.Transform(p - centre, back);
        // The gap is measured level, and the slope shortens it to the distance square to the side:
        // radius 0.3, half height 0.2 and taper 0 give a slope of (0.8, 0.6), so a gap of 0.1
        // counts as 0.08.
        var side = (new Vector2(q.X, q.Z).Length() - float.MaxNative(RadiusAt(q.Y), least)) * slope.X;
        // Added here and taken off again below, the rounding bends the rims but leaves the flat
        // parts where they were.
        var away = new Vector2(side, MathF.Abs(q.Y) - float.MaxNative(halfHeight, least)) + new Vector2(round);
        return Vector2.Max(away, Vector2.Zero).Length() + MathF.Min(MathF.Max(away.X, away.Y), 0) - round;
    }

    protected override Shell Surface()
    {
        var (sides, wall) = (Math.Clamp((int)(8 + 50 * radius), 8, 24), halfHeight - round);
        (float Radius, float Height)[] rings =
        [
            (0, -halfHeight), (RadiusAt(-halfHeight) - 1.5f * round, -halfHeight), (RadiusAt(-wall), -wall + round / 4),
            (RadiusAt(wall), wall - round / 4), (RadiusAt(halfHeight) - 1.5f * round, halfHeight), (0, halfHeight),
        ];
        var shell = new Shell([Place(rings[0], 0)], []);
        for (var ring = 1; ring < rings.Length; ring++)
            for (var side = 0; side < sides; side++)
            {
                // The last ring adds its one place at side 0 only: with 8 sides, ring 1 holds
                // places 1 to 8 and the last place is 33.
                if (ring < rings.Length - 1 || side == 0)
                    shell.Places.Add(Place(rings[ring], side));
                // Beside an end's single place, one of the two triangles would have no area and is
                // left out.
                if (ring > 1)
                    shell.Triangles.AddRange(At(ring - 1, side), At(ring, side), At(ring - 1, side + 1));
                if (ring < rings.Length - 1)
                    shell.Triangles.AddRange(At(ring - 1, side + 1), At(ring, side), At(ring, side + 1));
            }
        return shell;

        // The first and the last ring are a single place each.
        int At(int ring, int side) => ring == 0 ? 0 : 1 + (ring - 1) * sides + (ring < rings.Length - 1 ? side % sides : 0);

        Vector3 Place((float Radius, float Height) ring, int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            var across = MathF.Max(ring.Radius, 0);
            return centre + Vector3.Transform(new(cos * across, ring.Height, sin * across), turn);
        }
    }
}
