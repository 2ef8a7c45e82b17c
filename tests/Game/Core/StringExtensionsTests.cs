using Tarnwick;
using Xunit;

public class StringExtensionsTests
{
    [Theory]
    [InlineData("<tooltip=name>Bob</tooltip>", "tooltip", "name", 14)]
    [InlineData("</tooltip>", "/tooltip", "", 10)]
    [InlineData("<ab=c=d>", "ab", "c=d", 8)]
    [InlineData("<pheight=5>", "pheight", "", 11)]
    public void A_tag_is_read_from_the_head_of_a_text(string text, string key, string value, int length)
    {
        var tag = text.GetRichText()!;
        Assert.Equal((key, value, length), (tag.key, tag.value, tag.length));
    }

    [Theory]
    [InlineData("<b>bold")]
    [InlineData("Hi <font=Bold>")]
    [InlineData("<ab")]
    [InlineData("<>")]
    [InlineData("")]
    public void What_is_no_tag_stays_text(string text) => Assert.Null(text.GetRichText());

    [Theory]
    [InlineData("or", "x", "x")]
    [InlineData("or", "x, or y", "x", "y")]
    [InlineData("and", "x, y, and z", "x", "y", "z")]
    [InlineData("", "x, y", "x", "y")]
    public void Words_join_into_a_phrase(string conjunction, string phrase, params string[] words) =>
        Assert.Equal(phrase, words.FormatList(conjunction));

    [Theory]
    [InlineData("  Hour", "An ")]
    [InlineData("unit", "An ")]
    [InlineData("Grunt", "A ")]
    [InlineData("", "A ")]
    public void A_word_asks_for_its_article(string word, string article) => Assert.Equal(article, word.An_Or_A());

    [Theory]
    [InlineData("maxHealth", "Max Health")]
    [InlineData("HUDScale", "H U D Scale")]
    [InlineData("HUD", "HUD")]
    [InlineData("", "")]
    public void A_members_name_reads_as_words(string name, string words) => Assert.Equal(words, name.Prettify());
}
