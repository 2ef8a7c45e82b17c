/// <summary>
/// VIEWS of each place's screens, worked by keys or by a controller alone: they lead everywhere, and to nothing that is covered, each
/// press does one thing, and who closes a screen stands where he opened it.
/// </summary>
public sealed class KeyTrial(ITestOutputHelper output)
{
    /// <param name="screens">So many are found at least, if it looks at enough: a survey that is stuck finds no faults.</param>
    [Theory]
    [InlineData("hub", 19)]
    [InlineData("hub on the first day", 15)]
    [InlineData("front menu", 5)]
    [InlineData("valley", 8)]
    [InlineData("mission won", 9)]
    [InlineData("mutations", 1)]
    [InlineData("mission's menu", 8)]
    [InlineData("mission lost", 2)]
    [InlineData("waves' menu", 5)]
    [InlineData("waves lost", 1)]
    public void The_keys_lead_everywhere_and_astray_nowhere(string place, int screens)
    {
        var views = Setting.Of("VIEWS", 2);
        using var survey = new KeySurvey(Places.All[place], Setting.Of("SEED", 1));
        survey.Explore(views);
        output.WriteLine($"{place}: {survey.Faults.Count} faults in {survey.Screens.Count} screens\n{string.Join('\n', survey.Faults)}");
        Assert.Empty(survey.Faults);
        Assert.InRange(survey.Screens.Count, Math.Min(screens, views), int.MaxValue);
    }
}
