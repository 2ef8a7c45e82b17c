using Tarnwick;

public class UtilityTests
{
    [Fact]
    public void An_id_is_drawn_until_it_is_free_and_is_empty_when_none_is()
    {
        using var run = new TestRun();
        var tries = 0;
        var id = TGUIDs.GetNewGUID("PI_", _ => ++tries < 3);
        Assert.Equal((3, 39), (tries, id.Length));
        Assert.Equal("", TGUIDs.GetNewGUID("PI_", _ => true));
        Assert.Equal(["Failed to generate GUID"], run.TakeErrors());
    }

    [Fact]
    public void A_timer_counts_real_seconds()
    {
        using var run = new TestRun();
        Time.Scale = 0;
        Assert.Equal(0, Tarnwick.Timer.ReadTimer("Fan Timer"));
        Tarnwick.Timer.StartTimer("Fan Timer");
        run.Seconds(2);
        Assert.Equal(2, Tarnwick.Timer.ReadTimer("Fan Timer"), 0.001f);
    }
}
