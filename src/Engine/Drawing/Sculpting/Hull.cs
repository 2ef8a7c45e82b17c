namespace Engine;

/// <summary>A hard shape with creases along it: a plate, a blade, a boot. It has a few dozen triangles, where clay has thousands.</summary>
sealed class Hull : Solid
{
    /// <summary>A place on its way, and half its width and thickness there.</summary>
    public readonly record struct Station(Vector3 At, Vector2 Half);

    /// <summary>A station with the directions in which its width and its thickness are measured.</summary>
    readonly record struct Rib(Vector3 At, Vector2 Half, Vector3 Aside, Vector3 Up)
    {
        public Vector3 Place(Vector2 corner) => At + Aside * (corner.X * Half.X) + Up * (corner.Y * Half.Y);
    }

    readonly CrossSection section;
    readonly Rib[] ribs;

    /// <param name="face">Where its ridge looks at the first station; zero for up, or north if it stands upright.</param>
    public Hull(CrossSection section, Station[] stations, Vector3 face) : base(
        stations.Select(s => s.At - new Vector3(s.Half.Length())).Aggregate(Vector3.Min),
        stations.Select(s => s.At + new Vector3(s.Half.Length())).Aggregate(Vector3.Max))
    {
        this.section = section;
        ribs = Ribs(section.Curves && stations.Length > 2 ? Curved(stations) : stations, face);
        Blend = 0;
    }

    /// <summary>One more station between each two, on the curve through them all.</summary>
    static Station[] Curved(Station[] stations)
    {
        List<Station> curve = [stations[0]];
        for (var i = 1; i < stations.Length; i++)
        {
            Station before = stations[Math.Max(i - 2, 0)], from = stations[i - 1];
            Station to = stations[i], after = stations[Math.Min(i + 1, stations.Length - 1)];
            var half = ((from.Half + to.Half) * 9 - before.Half - after.Half) / 16;
            curve.Add(new(((from.At + to.At) * 9 - before.At - after.At) / 16, Vector2.Max(half, Vector2.Min(from.Half, to.Half))));
            curve.Add(to);
        }
        return [.. curve];
    }

    static Rib[] Ribs(Station[] stations, Vector3 face)
    {
        var ribs = new Rib[stations.Length];
        for (var i = 0; i < ribs.Length; i++)
        {
            var ahead = Maths.Normalise(stations[Math.Min(i + 1, ribs.Length - 1)].At - stations[Math.Max(i - 1, 0)].At);
            if (ahead == Vector3.Zero)
                ahead = Vector3.UnitZ;
            if (Vector3.Cross(face, ahead).LengthSquared() < 1e-4f)
                face = MathF.Abs(ahead.Y) < 0.8f ? Vector3.UnitY : Vector3.UnitZ;
            var aside = Vector3.Normalize(Vector3.Cross(face, ahead));
            // Carried along rather than found anew, so that the hull never twists.
            face = Vector3.Cross(ahead, aside);
            ribs[i] = new(stations[i].At, stations[i].Half, aside, face);
        }
        return ribs;
    }

    /// <summary>Roughly, as if its section were oval: this only tells what it shades.</summary>
    protected override float Outside(Vector3 p, float least)
    {
        var nearest = float.MaxValue;
        for (var i = 1; i < ribs.Length; i++)
        {
            Rib from = ribs[i - 1], to = ribs[i];
            var way = to.At - from.At;
            var along = Vector3.Dot(p - from.At, way) / float.MaxNative(way.LengthSquared(), 1e-8f);
            var within = float.ClampNative(along, 0, 1);
            var off = p - from.At - way * along;
            var half = Vector2.MaxNative(Vector2.Lerp(from.Half, to.Half, within), new(0.002f));
            var q = new Vector2(Vector3.Dot(off, from.Aside), Vector3.Dot(off, from.Up)) / half;
            var beside = q.Length() * (q.Length() - 1) / float.MaxNative((q / half).Length(), 1e-6f);
            var beyond = MathF.Abs(along - within) * way.Length();
            nearest = float.MinNative(nearest, beyond > 0 ? new Vector2(float.MaxNative(beside, 0), beyond).Length() : beside);
        }
        return nearest;
    }

    protected override Shell Surface()
    {
        var shell = new Shell([], []);
        for (var side = 0; side < section.Corners.Length; side++)
            AddSide(shell, side);
        AddEnd(shell, 0);
        AddEnd(shell, ribs.Length - 1);
        return shell;
    }

    Vector2 Corner(int index) => section.Corners[(index + section.Corners.Length) % section.Corners.Length];

    /// <summary>Each side has vertices of its own, so that light and paint can break at the creases.</summary>
    void AddSide(Shell shell, int side)
    {
        for (var rib = 0; rib < ribs.Length; rib++)
        {
            var here = shell.Places.Count;
            for (var edge = 0; edge < 2; edge++)
            {
                var normal = Outward(rib, side) + Outward(rib, side + edge * 2 - 1) * section.Softness;
                shell.Places.Add(ribs[rib].Place(Corner(side + edge)));
                shell.Facets.Add(new(Unit(normal), rib / (ribs.Length - 1f), section.Trimmed.Contains(side)));
            }
            // A pointed end needs only one of the two triangles.
            if (rib > 0 && ribs[rib].Half != Vector2.Zero)
                shell.Triangles.AddRange([here - 2, here, here + 1]);
            if (rib > 0 && ribs[rib - 1].Half != Vector2.Zero)
                shell.Triangles.AddRange([here - 2, here + 1, here - 1]);
        }
    }

    Vector3 Outward(int rib, int side)
    {
        Rib from = ribs[Math.Max(rib - 1, 0)], to = ribs[Math.Min(rib + 1, ribs.Length - 1)];
        Vector2 a = Corner(side), b = Corner(side + 1);
        var across = from.Place(b) - from.Place(a) + ribs[rib].Place(b) - ribs[rib].Place(a) + to.Place(b) - to.Place(a);
        return Unit(Vector3.Cross(to.Place((a + b) / 2) - from.Place((a + b) / 2), across));
    }

    void AddEnd(Shell shell, int rib)
    {
        if (ribs[rib].Half == Vector2.Zero)
            return;
        var first = shell.Places.Count;
        var normal = Vector3.Cross(ribs[rib].Aside, ribs[rib].Up) * (rib == 0 ? -1 : 1);
        foreach (var corner in section.Corners)
        {
            shell.Places.Add(ribs[rib].Place(corner));
            shell.Facets.Add(new(normal, rib == 0 ? 0 : 1, IsTrim: false));
        }
        for (var next = first + 2; next < shell.Places.Count; next++)
            shell.Triangles.AddRange(rib == 0 ? [first, next - 1, next] : [first, next, next - 1]);
    }

    static Vector3 Unit(Vector3 way) => way.LengthSquared() > 1e-20f ? Vector3.Normalize(way) : Vector3.UnitY;
}
