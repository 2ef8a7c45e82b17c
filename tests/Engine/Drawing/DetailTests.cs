public sealed class DetailTests
{
    [Theory]
    [InlineData("models/props/BiomassLarge", 0.4)]
    [InlineData("models/props/Boulders", 0.7)]
    [InlineData("models/places/Reactor/Core", 0.7)]
    public void From_afar_far_fewer_triangles_keep_a_meshs_bulk_reach_and_glow(string address, double share)
    {
        var mesh = Content.Get<Mesh>(address);

        var far = Detail.Work(mesh)[Detail.LevelFor(0.01f)];

        Assert.InRange(far.Length, 1, mesh.Triangles.Length * share);
        Assert.InRange(Volume(mesh, far) / Volume(mesh, mesh.Triangles), 0.85, 1.05);
        var places = far.Select(corner => mesh.Positions[corner]).ToList();
        Assert.InRange(Vector3.Distance(places.Aggregate(Vector3.Max), mesh.High), 0, 0.06);
        Assert.InRange(Vector3.Distance(places.Aggregate(Vector3.Min), mesh.Low), 0, 0.06);
        Assert.Equal(mesh.Shine.Max(shine => shine.Y), far.Max(corner => mesh.Shine[corner].Y), 0.05f);
    }

    [Fact]
    public void What_has_shrunk_to_nothing_is_drawn_in_the_coarsest_level() =>
        Assert.Equal(Detail.Shadow - 1, Detail.LevelFor(float.PositiveInfinity));

    [Fact]
    public void The_rim_of_an_open_sheet_stays_while_its_flat_middle_goes()
    {
        const int Side = 9;
        var places = Enumerable.Range(0, Side * Side).Select(i => new Vector3(i % Side, 0, i / Side) / 100).ToArray();
        var squares = Enumerable.Range(0, Side * (Side - 1)).Where(i => i % Side < Side - 1);
        var sheet = new Mesh(places, [.. places.Select(_ => Vector3.UnitY)],
            [.. squares.SelectMany(i => new[] { i, i + Side, i + 1, i + 1, i + Side, i + Side + 1 }).Select(i => (ushort)i)]);

        var left = Detail.Work(sheet)[Detail.Shadow].ToHashSet();

        Assert.All(Enumerable.Range(0, Side), i => Assert.Contains((ushort)i, left));
        Assert.InRange(left.Count, 4 * (Side - 1), 4 * (Side - 1) + 2);
    }

    static double Volume(Mesh mesh, ushort[] triangles) => triangles.Chunk(3)
        .Sum(t => Vector3.Dot(mesh.Positions[t[0]], Vector3.Cross(mesh.Positions[t[1]], mesh.Positions[t[2]])) / 6.0);
}
