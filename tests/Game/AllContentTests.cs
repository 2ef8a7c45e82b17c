using Xunit;

public sealed class AllContentTests
{
    [Fact]
    public void Everything_that_people_wrote_can_be_read()
    {
        using var run = new TestRun();

        Content.Check();

        Assert.Empty(Content.Problems);
    }
}
