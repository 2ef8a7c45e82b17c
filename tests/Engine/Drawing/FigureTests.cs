public sealed class FigureTests
{
    public static TheoryData<string> Figures => [.. Content.In("models")];

    [Theory, MemberData(nameof(Figures))]
    public void A_figure_is_closed_and_looks_outward(string address)
    {
        var mesh = Content.Get<Mesh>(address);
        var edges = new Dictionary<(int, int), int>();
        var volume = 0f;
        foreach (var corner in mesh.Triangles.Chunk(3))
        {
            for (var i = 0; i < 3; i++)
                edges[(corner[i], corner[(i + 1) % 3])] = edges.GetValueOrDefault((corner[i], corner[(i + 1) % 3])) + 1;
            volume += Vector3.Dot(mesh.Positions[corner[0]],
                Vector3.Cross(mesh.Positions[corner[1]], mesh.Positions[corner[2]])) / 6;
        }
        Assert.DoesNotContain(edges, edge => edge.Value != 1);
        // Along a crease each side has vertices of its own, which must meet in the same places.
        var creases = edges.Keys.Where(edge => !edges.ContainsKey((edge.Item2, edge.Item1)))
            .ToLookup(edge => (From: mesh.Positions[edge.Item1], To: mesh.Positions[edge.Item2]));
        Assert.DoesNotContain(creases, crease => crease.Count() != creases[(crease.Key.To, crease.Key.From)].Count());
        Assert.True(volume > 0);
        Assert.DoesNotContain(mesh.Normals, normal => !(MathF.Abs(normal.Length() - 1) < 0.001f));
    }

    public static TheoryData<string> Bodies =>
        [.. Content.In("looks").Select(look => look.Replace("looks/", "models/")).Intersect(Content.In("models"))];

    [Theory, MemberData(nameof(Bodies))]
    public void A_body_fits_a_door_and_its_tile_and_is_cheap_to_draw(string address)
    {
        var mesh = Content.Get<Mesh>(address);
        var reach = Vector3.Max(-mesh.Low, mesh.High);
        Assert.True(reach.X < 0.44f && reach.Z < 0.56f, $"it reaches {reach}");
        Assert.InRange(mesh.Triangles.Length / 3, 1, 4000);
    }

    [Fact]
    public void A_row_of_plates_steps_and_shrinks_and_only_their_edges_take_the_trim()
    {
        using var _ = new TestContent(("models/Back", """
            colours: { black: "000000", lit: { is: ff0000, glow: 1 } }
            solids:
              back: { plate: [[0, 1, 0, 0.4, 0.2], [0, 1, 0.4]], row: 2, step: [0, 0, 1], grow: 0.5, colour: black, trim: lit }
            """));
        var mesh = Content.Get<Mesh>("models/Back");
        Assert.Equal(1.2f, mesh.High.Z, 0.001f);
        Assert.Equal(0.1f, mesh.Positions.Where(p => p.Z > 0.9f).Max(p => p.X), 0.001f);
        var ridge = Array.IndexOf(mesh.Positions, mesh.Positions.MaxBy(p => p.Y));
        Assert.True(mesh.Normals[ridge].Y > 0.5f && mesh.Shine[ridge].Y == 0);
        Assert.Contains(mesh.Positions.Index(), vertex => vertex.Item.X > 0.19f && mesh.Shine[vertex.Index].Y == 1);
    }

    [Fact]
    public void What_hangs_on_a_right_bone_is_made_for_the_left_as_well()
    {
        using var _ = new TestContent(("models/Wing", """
            colours: { red: ff0000 }
            bones:
              Body: { at: [0, 1, 0] }
              WingRight: { of: Body, at: [0.2, 1, 0] }
            solids:
              trunk: { egg: [0, 1, 0], size: 0.4, colour: red }
              wing: { limb: [[0.2, 1, 0, 0.1], [0.5, 1.2, 0.1, 0.02]], colour: red, bone: WingRight }
              claw: { limb: [[0.5, 1.2, 0.1, 0.04], [0.6, 1.2, 0.3, 0]], colour: red, bone: WingRight, blend: 0 }
            """));
        var mesh = Content.Get<Mesh>("models/Wing");
        Assert.Equal(["Body", "WingRight", "WingLeft"], mesh.Bones.Select(bone => bone.Name));
        var left = mesh.Positions.Where(p => p.X < 0).ToList();
        Assert.NotEmpty(left);
        Assert.All(mesh.Positions.Where(p => p.X > 0.001f), p =>
            Assert.True(left.Min(other => Vector3.Distance(other with { X = -other.X }, p)) < 0.002f));
        var tip = Array.IndexOf(mesh.Positions, mesh.Positions.MinBy(p => p.X));
        Assert.Equal(2, mesh.BoneIds[tip * 4]);
        Assert.Empty(Content.Problems);
    }

    [Theory]
    [InlineData("egg: [0, 0, 0], size: 1, colour: red, bone: Haed", "models/Bad.yaml:4:56: no bone 'Haed'; nearest: Head")]
    [InlineData("egg: [0, 0, 0], size: 1, colour: rad", "models/Bad.yaml:4:45: no colour 'rad'; nearest: red")]
    [InlineData("egg: [0, 0, 0], size: 900, colour: red", "models/Bad.yaml:4:12: nose reaches further than 3 m; a larger 'cell' allows more")]
    [InlineData("spike: [[0, 0, 0, 1]], colour: red", "models/Bad.yaml:4:19: nose needs two points at least")]
    public void A_wrong_word_or_number_is_shown_where_it_stands(string solid, string problem)
    {
        using var _ = new TestContent(("models/Bad", $$"""
            colours: { red: ff0000 }
            bones: { Body: { at: [0, 0, 0] }, Head: { of: Body, at: [0, 1, 0] } }
            solids:
              nose:  { {{solid}} }
            """));
        Assert.NotEmpty(Content.Get<Mesh>("models/Bad").Positions);
        Assert.Equal($"content/{problem}", Assert.Single(Content.Problems));
    }

    [Fact]
    public void The_check_finds_a_figures_mistake_and_leaves_play_no_unsculpted_one()
    {
        using var _ = new TestContent(
            ("models/Ball", "colours: { red: ff0000 }\nsolids: { all: { egg: [0, 0, 0], size: 0.1, colour: rad } }"),
            ("props/Ball", "components: [MeshRenderer: { mesh: models/Ball }]"));

        Content.Check();

        Assert.EndsWith("no colour 'rad'; nearest: red", Assert.Single(Content.Problems));
        Assert.NotEmpty(Templates.Get("props/Ball")!.Get<MeshRenderer>()!.Mesh!.Positions);
    }

    [Fact]
    public void A_figure_that_is_carved_away_whole_is_empty()
    {
        using var _ = new TestContent(("models/Hole", """
            solids:
              ball: { egg: [0, 0, 0], size: 0.1 }
              hole: { egg: [0, 0, 0], size: 0.5, cut: true }
            """));
        Assert.Empty(Content.Get<Mesh>("models/Hole").Triangles);
    }

    [Fact]
    public void A_kept_mesh_serves_until_its_text_changes_or_its_file_is_damaged()
    {
        var before = MeshCache.Folder;
        MeshCache.Folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var made = 0;
            Mesh Get(byte key) => MeshCache.Get("Ball", [key], () =>
            {
                made++;
                return Sculptor.Sculpt([new Egg(Vector3.Zero, Vector3.One, Quaternion.Identity)], [new("Body", -1, Vector3.One)], 0.2f);
            });
            var first = Get(1);
            var kept = Get(1);
            Assert.Equal(1, made);
            Assert.Equal(first.Positions, kept.Positions);
            Assert.Equal(first.BoneWeights, kept.BoneWeights);
            Assert.Equal(first.Bones, kept.Bones);

            Get(2);
            Assert.Equal(2, made);

            var file = Directory.GetFiles(MeshCache.Folder).Single();
            var bytes = File.ReadAllBytes(file);
            foreach (var damage in (byte[][])[[], bytes[..^9], [.. bytes.Select((b, i) => i == 500 ? (byte)~b : b)]])
            {
                File.WriteAllBytes(file, damage);
                Assert.Equal(first.Positions, Get(2).Positions);
            }
            Assert.Equal(5, made);
        }
        finally
        {
            Directory.Delete(MeshCache.Folder, recursive: true);
            MeshCache.Folder = before;
        }
    }

    [Fact]
    public void The_first_bone_may_be_one_of_a_pair()
    {
        using var _ = new TestContent(("models/Wings", "bones: { WingRight: { at: [1, 0, 0] } }"));
        Assert.Equal(["WingRight", "WingLeft"], Content.Get<Mesh>("models/Wings").Bones.Select(bone => bone.Name));
    }
}
