using Tarnwick;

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

    [Theory]
    [InlineData("Deals %AttackConfig.damage% damage (100%PERCENT%)", "Deals 3 damage (100%)")]
    [InlineData("%Command.STARTUPCOMMANDS[1].Length% letters", "8 letters")]
    [InlineData("%AttackConfig[1].damage% then %AttackConfig[0].damage%", "5 then 3")]
    [InlineData("100%%", "100")]
    [InlineData("no field", "no field")]
    public void Placeholders_are_filled_from_an_object(string text, string filled)
    {
        using var run = new TestRun();
        Assert.Equal(filled, text.ParseFields(Ability(), "Game", "Tarnwick"));
    }

    [Theory]
    [InlineData("attackConfig.damage", "Failed to get field or type attackConfig from Ability")]
    [InlineData("Command.startUpCommands[2]", "Collection out of bounds when accessing startUpCommands[2] from Ability")]
    [InlineData("Command.startUpCommands[1,1]", "attempted to parse int from 1,1")]
    [InlineData("AttackConfig.damage[0]", "Failed to convert damage from Ability into IEnumerable")]
    [InlineData("AttackConfig[5].damage", "Failed to parse AttackConfig from Ability")]
    [InlineData("IntWrapper", "Type IntWrapper unsupported")]
    [InlineData("Entity.dodge", "Failed to component Entity from Ability")]
    public void A_wrong_placeholder_stays_and_the_log_says_why(string path, string why)
    {
        using var run = new TestRun();
        Assert.Equal(path, $"%{path}%".ParseFields(Ability(), "Game", "Tarnwick"));
        Assert.Contains(why, Assert.Single(run.TakeErrors()));
    }

    static SceneObject Ability()
    {
        var ability = new SceneObject("Ability", new Transform());
        ability.Add<Game.AttackConfig>().damage = 3;
        ability.Add<Game.AttackConfig>().damage = 5;
        ability.Add<Command>().startUpCommands = ["guard", "civilian"];
        return ability;
    }

    [Theory]
    [InlineData("a (long) b", "long")]
    [InlineData("never opened)", "")]
    [InlineData("x)y(z", "")]
    public void Both_marks_must_stand_in_their_order(string text, string between) =>
        Assert.Equal(between, text.GetBetween('(', ')'));

    [Fact]
    public void A_text_about_an_object_that_is_gone_is_empty()
    {
        using var run = new TestRun();
        var ability = new SceneObject("Ability");
        ability.DestroyNow();
        Assert.Equal("", "Deals damage".ParseFields(ability));
    }

    [Theory]
    [InlineData("A apple. a egg?a Ice", "An apple. an egg?an Ice")]
    [InlineData("a a eel", "an an eel")]
    [InlineData("banana apple, Shea apple", "banana apple, Shea apple")]
    public void An_article_fits_the_word_behind_it(string text, string mended) =>
        Assert.Equal(mended, text.ParseIndefiniteArticles());

    [Theory]
    [InlineData("<color=#FF000080>x</color>", 1, "<color=#FF0000FF>x</color>")]
    [InlineData("a <color=#00ff00>b</color> <color=red>c", 0.5f, "a <color=#00FF0080>b</color> <color=red>c")]
    public void Colours_in_digits_take_a_new_opacity(string text, float alpha, string faded) =>
        Assert.Equal(faded, text.SetRichTextAlpha(alpha));

    [Theory]
    [InlineData("\n  text \r\n", "text")]
    [InlineData("a b", "a b")]
    [InlineData(" \n", "\n")]
    [InlineData("", "")]
    public void Blanks_around_a_text_go(string text, string clean) => Assert.Equal(clean, text.CleanOuter());

    [Flags]
    enum Side { Human = 2, Alien = 4, Mirage = 8 }

    [Theory]
    [InlineData(Side.Alien, "an Alien")]
    [InlineData(Side.Human | Side.Mirage, "Human or the Mirage")]
    [InlineData(Side.Human | Side.Alien | Side.Mirage, "Human, Alien, or the Mirage")]
    public void A_set_of_flags_reads_as_a_phrase(Enum sides, string phrase) =>
        Assert.Equal(phrase, ((Side)sides).Format("or", indefinites: ["Alien"], definites: ["Mirage"]));
}
