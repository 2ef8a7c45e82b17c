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
}
