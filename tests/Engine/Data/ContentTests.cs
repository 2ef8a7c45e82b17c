public sealed class ContentTests
{
    enum Loop { Once, Forever }

    sealed record Noise(float Volume, Colour Light, Loop Loop, Vector3[] Places) : IAsset<Noise>
    {
        public static string Folder => "noises";

        public static Noise Read(Node file) => new(
            file["volume"].Float(1),
            file["light"].Colour(Colour.White),
            file["loop"].Enum(Loop.Once),
            [.. file["places"].Items.Select(place => place.Vector3())]);
    }

    [Fact]
    public void A_file_is_read_once_through_what_it_extends()
    {
        using var content = new TestContent(
            ("noises/Base", "volume: 0.25\nlight: ff8000\nplaces: [[1, 2, 3]]"),
            ("noises/Hum", "extends: noises/Base\nloop: Forever\nplaces: [[0, 0, 0], [4, 5, 6]]"));

        var hum = Content.Get<Noise>("noises/Hum");

        Assert.Equal((0.25f, Loop.Forever), (hum.Volume, hum.Loop));
        Assert.Equal(new Colour(1, 128 / 255f, 0), hum.Light);
        Assert.Equal([Vector3.Zero, new Vector3(4, 5, 6)], hum.Places);
        Assert.Same(hum, Content.Get<Noise>("noises/Hum"));
        Assert.Empty(Content.Problems);
    }

    [Fact]
    public void A_list_takes_up_what_was_there_where_it_says_so_and_a_slip_is_told_in_its_own_file()
    {
        using var content = new TestContent(
            ("noises/Base", "places: [[1, 1, 1], far]"),
            ("noises/Hum", "extends: noises/Base\nplaces: [[0, 0, 0], .., near]"),
            ("noises/Buzz", "extends: noises/Hum\nplaces: [.., [2, 2, 2]]"));

        var heights = Content.Get<Noise>("noises/Buzz").Places.Select(place => place.Y);

        Assert.Equal([0, 1, 0, 0, 2], heights);
        const string What = "places must be three numbers, [x, y, z], not";
        Assert.Equal([$"content/noises/Base.yaml:1:21: {What} 'far'", $"content/noises/Hum.yaml:2:25: {What} 'near'"], Content.Problems);
    }

    [Theory]
    [InlineData("volume: loud", "1:9: volume must be a number, not 'loud'")]
    [InlineData("volume: 1\nlihgt: ff0000", "2:1: 'lihgt' means nothing here; nearest: light")]
    [InlineData("light: reddish", "1:8: light must be a colour, ff8000 or [1, 0.5, 0], not 'reddish'")]
    [InlineData("loop: forever", "1:7: no Loop 'forever'; nearest: Forever")]
    [InlineData("places:\n  - [1, 2]", "2:5: places must be three numbers, [x, y, z], not [1, 2]")]
    [InlineData("places: [..]", "1:10: places must be three numbers, [x, y, z], not '..'")]
    [InlineData("volume: 1\nvolume: 2", "2:1: 'volume' stands here twice; the first one counts")]
    [InlineData("extends: noises/Baze", "1:10: there is no file 'noises/Baze'; nearest: noises/Base")]
    [InlineData("extends: noises/Hum", "1:10: 'noises/Hum' extends itself: noises/Hum, noises/Hum")]
    [InlineData("places:\n  - { x: 1\n  - far\n  - near", "2:3: this isn't YAML: a bracket between here and line 3 isn't closed")]
    [InlineData("volume: 1\nplaces:\n\t- [1, 2, 3]", "3:1: this isn't YAML")]
    [InlineData("volume: [1", "2:1: this isn't YAML")]
    public void A_mistake_is_told_with_its_place_and_what_was_meant(string text, string message)
    {
        using var content = new TestContent(("noises/Base", "volume: 0.5"), ("noises/Hum", text));

        Content.Get<Noise>("noises/Hum");

        Assert.StartsWith($"content/noises/Hum.yaml:{message}", Assert.Single(Content.Problems));
    }

    [Fact]
    public void A_mistake_in_an_extended_file_is_told_where_it_stands_and_once()
    {
        using var content = new TestContent(
            ("noises/Base", "loop: Once\nvolume: loud"),
            ("noises/Hum", "extends: noises/Base"),
            ("noises/Buzz", "extends: noises/Base\nlight: 000000"));

        Assert.Equal(1, Content.Get<Noise>("noises/Hum").Volume);
        Content.Get<Noise>("noises/Buzz");

        Assert.Equal(["content/noises/Base.yaml:2:9: volume must be a number, not 'loud'"], Content.Problems);
    }

    [Fact]
    public void Components_join_by_class_and_order_children_by_name()
    {
        using var content = new TestContent(
            ("props/Base", """
                components: [Door: { width: 1, open: true }, Sound, Sound: { clip: a }]
                children: [Leaf: { at: [1, 0, 0], layer: Wall }]
                """),
            ("props/Gate", """
                extends: props/Base
                components: [Sound: { clip: b }, Door: { width: 2 }, Lock, Sound]
                children: [Handle, Leaf: { layer: Unit }]
                """));

        var gate = Content.Read("props/Gate");

        Assert.Equal(["Door", "Sound", "Sound", "Lock"], gate["components"].Items.Select(item => item.Label));
        Assert.Equal(["Leaf", "Handle"], gate["children"].Items.Select(item => item.Label));
        var parts = gate["components"].Items;
        Assert.Equal((2, true), (parts[0].Body["width"].Int(), parts[0].Body["open"].Bool()));
        Assert.Equal(("b", "a"), (parts[1].Body["clip"].Text(), parts[2].Body["clip"].Text()));
        Assert.Equal((Vector3.UnitX, "Unit"), (gate["children"].Items[0].Body["at"].Vector3(), gate["children"].Items[0].Body["layer"].Text()));
    }
}
