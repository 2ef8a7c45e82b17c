public class KeyNamesTests
{
    /// <summary>
    /// What the keys write from A to Z, and then those that have , . - = / \ ; ' ` [ ] in America. An accent writes nothing by itself: ~.
    /// </summary>
    [Theory]
    [InlineData("French", "qbcdefghijkl,noparstuvzxyw;:)=!*mù²~$", "A W Comma M Ù ² LeftBracket One")]
    [InlineData("German", "abcdefghijklmnopqrstuvwxzy,.ß~-#öä~ü+", "Q Y M Ö Ä Grave Ü One")]
    [InlineData("Turkish", "abcdefghıjklmnopqrstuvwxyzöç*-.,şi\"ğü", "Q Z M Ş Apostrophe Grave Ğ One")]
    [InlineData("Greek", "αβψδεφγηιξκλμνοπ;ρστθωςχυζ,.-=/\\~'`[]", "Q Z M Semicolon Apostrophe Grave LeftBracket One")]
    public void A_key_is_called_what_stands_on_it_and_no_two_alike(string country, string written, string names)
    {
        using var run = new TestRun();
        KeyNames.Hear(written.Replace('~', '\0'));
        Key[] some = [Key.Q, Key.Z, Key.M, Key.Semicolon, Key.Apostrophe, Key.Grave, Key.LeftBracket, Key.One];
        Assert.Equal((country, names), (country, string.Join(' ', some.Select(static key => $"{new Binding(key)}"))));
        var all = Enum.GetValues<Key>().Select(static key => $"{new Binding(key)}").ToList();
        Assert.Equal(all.Distinct(), all);
    }
}
