public sealed class ClipTests
{
    [Fact]
    public void A_walk_mirrors_its_first_half_and_closes_its_round()
    {
        using var _ = new TestContent(("clips/Walk", """
            length: 2
            loop: true
            mirror: true
            at:           [ 0,            0.5]
            turn:
              Chest:      [ [0, 10, 4],   ~]
              LegRight:   [ -30,          10]
              LegLeft:    [ 30,           -5]
            """));
        var clip = Content.Get<Clip>("clips/Walk");
        Vector3 At(string bone, float time) => clip.Tracks.Single(track => track.Bone == bone).At(time);
        Assert.Equal(new(0, -10, -4), At("Chest", 1));
        Assert.Equal(Vector3.Zero, At("Chest", 0.5f));
        Assert.Equal([-30, 10, 30, -5, -30], new[] { 0, 0.5f, 1, 1.5f, 2 }.Select(time => At("LegRight", time).X));
        Assert.Equal(At("LegRight", 0.75f), At("LegLeft", 1.75f));
        Assert.Empty(Content.Problems);
    }

    [Theory]
    [InlineData("Grunt", "Grunt/Walk", "HandRight", "HandLeft", "FootRight", "FootLeft")]
    [InlineData("Matriarch", "Matriarch/Walk", "ForeFootRight", "ForeFootLeft", "FootRight", "FootLeft")]
    [InlineData("Goliath", "Goliath/Walk", "HandRight", "HandLeft", "FootRight", "FootLeft")]
    [InlineData("Striker", "Striker/Walk", "FootRight", "FootLeft")]
    [InlineData("LowGuard", "Human/Walk", "FootRight", "FootLeft")]
    [InlineData("LowGuard", "Human/Run", "FootRight", "FootLeft")]
    [InlineData("ArmouredGuard", "ArmouredGuard/Walk", "FootRight", "FootLeft")]
    public void A_foot_that_bears_weight_stays_where_it_is(string figure, string name, params string[] feet)
    {
        const int Steps = 32;
        var bones = Content.Get<Mesh>($"models/{figure}").Bones;
        var clip = Content.Get<Clip>($"clips/{name}");
        foreach (var foot in feet)
        {
            var bone = Array.FindIndex(bones, b => b.Name == foot);
            var path = Enumerable.Range(0, Steps).Select(step =>
                Place(bones[bone].Pivot, bones, bone, clip, clip.Length * step / Steps)
                + Vector3.UnitZ * clip.Stride * step / Steps).ToList();
            var floor = path.Min(p => p.Y) + 0.02f;
            var standing = path.Zip(path.Skip(1)).Where(pair => pair.First.Y < floor && pair.Second.Y < floor).ToList();
            Assert.NotEmpty(standing);
            // In share of the way that the body makes meanwhile.
            var slip = standing.Average(pair => MathF.Abs(pair.Second.Z - pair.First.Z)) * Steps / clip.Stride;
            Assert.True(slip < 0.15f, $"{foot} slides {slip:P0}");
        }
    }

    [Theory]
    [InlineData("Grunt", "Grunt/Walk")]
    [InlineData("Matriarch", "Matriarch/Walk")]
    [InlineData("Goliath", "Goliath/Walk")]
    [InlineData("Striker", "Striker/Walk")]
    [InlineData("Disruptor", "Disruptor/Walk")]
    [InlineData("HighGuard", "Human/Run")]
    [InlineData("Boss", "ArmouredGuard/Walk")]
    public void A_walking_body_stays_within_the_width_of_a_doorway(string figure, string name)
    {
        var mesh = Content.Get<Mesh>($"models/{figure}");
        var clip = Content.Get<Clip>($"clips/{name}");
        var widest = Enumerable.Range(0, 8).Max(step => mesh.Positions.Index().Max(vertex =>
            MathF.Abs(Place(vertex.Item, mesh.Bones, mesh.BoneIds[vertex.Index * 4], clip, clip.Length * step / 8).X)));
        Assert.InRange(widest, 0, 0.47f);
    }

    static Vector3 Place(Vector3 place, Bone[] bones, int bone, Clip clip, float time)
    {
        for (; bone >= 0; bone = bones[bone].Parent)
        {
            Vector3 Value(ClipPart part) =>
                clip.Tracks.FirstOrDefault(t => t.Bone == bones[bone].Name && t.Part == part)?.At(time) ?? Vector3.Zero;
            var turn = Value(ClipPart.Turn) * (MathF.PI / 180);
            place = Vector3.Transform(place - bones[bone].Pivot, Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z))
                + bones[bone].Pivot + Value(ClipPart.Move);
        }
        return place;
    }
}
