public class OptionsTests
{
    [Fact]
    public void Options_are_read()
    {
        var options = Options.Read("--scene", "Level_Test", "--seed", "7", "--picture", "a.png", "--frames", "5");
        Assert.Equal(("Level_Test", 7, 5, "a.png"), (options.Scene, options.Seed, options.Frames, options.Picture));
    }

    [Theory]
    [InlineData("--pciture a.png", "There is no option '--pciture'")]
    [InlineData("Stage", "There is no option 'Stage'")]
    [InlineData("--scene", "--scene wants a value: --scene NAME")]
    [InlineData("--frames 0", "--frames wants a whole number from 1 up, not '0'")]
    [InlineData("--seed x", "--seed wants a whole number from 0 up, not 'x'")]
    [InlineData("--picture a.gif", "ends in .png")]
    [InlineData("--picture /no/such/a.png", "there is no such folder")]
    public void A_wrong_option_is_named_in_a_sentence(string words, string sentence) =>
        Assert.Contains(sentence, Assert.Throws<FormatException>(() => Options.Read(words.Split(' '))).Message);
}
