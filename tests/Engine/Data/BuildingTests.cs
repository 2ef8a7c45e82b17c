public sealed class BuildingTests : IDisposable
{
    [Flags] enum Side { None = 0, Left = 1, Right = 2 }

    sealed class Size { public int width = 1; public int height = 2; }

    sealed class Hatch : Component
    {
        static readonly List<string> created = [];

        public static List<string> Created => created;

        public float speed = 3;
        public Side side;
        public Colour tint;
        public Vector3[] stops = [];
        public int mask;
        public Size size = new();
        public Hatch? twin;
        public SceneObject? leaf;
        public SceneObject? debris;
        public List<Hatch?> others = [];
        public EventList onOpen = new();
        public EventList<float> onMove = new();
        public Dictionary<string, int> counts = new() { ["made"] = 1 };
        public Action? onGone;
        [Data] string? secret;

        public string? Secret => secret;
        public float Opened { get; set; }

        public void Open() => Opened = 1;
        public void OpenTo(float share) => Opened = share;

        protected internal override void OnCreate() => created.Add($"{Name} {speed}");
    }

    sealed class Gong : Component
    {
        public EventList onPull = new();
        public EventList<int> onCount = new();
        public EventList<int, string> onSong = new();

        public string Heard { get; private set; } = "";

        public void Ring(string word) => Heard = "word";
        public void Ring(float loudness) => Heard = "loudness";
        public void Ring(Side side) => Heard = "side";
        public void Ring(int times) => Heard = "times";
        public void Ring(Gong other) => Heard = "other";
        public void Ring() => Heard = "plain";
        public void Ring(int times, string word) => Heard = $"{times} times {word}";
    }

    readonly TestRun run = new();

    public void Dispose()
    {
        run.Dispose();
        Hatch.Created.Clear();
    }

    const string Gate = """
        layer: Vision
        components:
          - Hatch:
              speed: 2
              side: [Left, Right]
              tint: ff0000
              stops: [[0, 0, 0], [0, 2, 0]]
              mask: [Default, Vision]
              size: { height: 5 }
              twin: /Frame/Leaf
              leaf: /Frame/Leaf
              debris: props/Gate
              others: [/, /Frame/Leaf]
              onOpen: [{ target: /Frame/Leaf, call: Hatch.OpenTo, with: 0.5 }, { target: /Frame, call: SetActive, with: false }]
              onMove: [{ target: /, call: Hatch.OpenTo }, { target: /, call: Hatch.enabled, with: false }]
              secret: yes
        children:
          - Frame:
              at: [0, 1, 0]
              children:
                - Leaf: { turn: 90, tag: Moving, components: [Hatch] }
        """;

    [Fact]
    public void A_template_is_one_live_object_with_everything_that_its_file_says()
    {
        using var content = new TestContent(("props/Gate", Gate));

        var gate = Templates.Get("props/Gate")!;
        var leaf = gate.Find("Frame/Leaf")!;
        var hatch = gate.Get<Hatch>()!;

        Assert.Empty(Content.Problems);
        Assert.True(gate.IsTemplate && gate == Templates.Get("props/Gate"));
        Assert.Empty(Hatch.Created);
        Assert.Equal((2, Side.Left | Side.Right, new Colour(1, 0, 0)), (hatch.speed, hatch.side, hatch.tint));
        Assert.Equal((new Vector3(0, 2, 0), Layers.Mask("Default", "Vision"), "yes"), (hatch.stops[1], hatch.mask, hatch.Secret));
        Assert.Equal((1, 5), (hatch.size.width, hatch.size.height));
        Assert.Same(leaf.Get<Hatch>(), hatch.twin);
        Assert.Same(leaf, hatch.leaf);
        Assert.Same(gate, hatch.debris);
        Assert.Equal([hatch, leaf.Get<Hatch>()], hatch.others);
        Assert.Equal(("Moving", "Vision"), (leaf.Tag, Layers.NameOf(leaf.Layer)));
        Assert.True(Vector3.Distance(Vector3.UnitX, leaf.Transform.Forward) < 1e-6f);

        hatch.onOpen.Raise();
        Assert.Equal((0.5f, false), (leaf.Get<Hatch>()!.Opened, gate.Find("Frame")!.ActiveSelf));
        hatch.onMove.Raise(0.25f);
        Assert.Equal((0.25f, false), (hatch.Opened, hatch.enabled));
    }

    [Theory]
    [InlineData("onPull", "", "plain")]
    [InlineData("onCount", "", "times")]
    [InlineData("onPull", ", with: 0", "times")]
    [InlineData("onPull", ", with: 0.5", "loudness")]
    [InlineData("onPull", ", with: Left", "side")]
    [InlineData("onCount", ", with: /", "other")]
    [InlineData("onPull", ", with: Dinner", "word")]
    [InlineData("onSong", "", "3 times Dong")]
    public void A_listener_calls_the_overload_that_suits_its_argument(string list, string with, string heard)
    {
        using var content = new TestContent(("props/Gong", $"components: [Gong: {{ {list}: [{{ target: /, call: Gong.Ring{with} }}] }}]"));
        var gong = Templates.Get("props/Gong")!.Copy().Get<Gong>()!;

        gong.onPull.Raise();
        gong.onCount.Raise(2);
        gong.onSong.Raise(3, "Dong");

        Assert.Equal(heard, gong.Heard);
    }

    [Theory]
    [InlineData("", 0, 0, "plain")]
    [InlineData("Dinner", 0, 0, "word")]
    [InlineData("", 0.5, 0, "loudness")]
    [InlineData("", 0, 2, "times")]
    public void A_clip_calls_the_overload_for_what_its_event_carries(string text, float number, int whole, string heard)
    {
        var gong = new SceneObject("Gong").Add<Gong>();

        ClipEvents.Fire(gong.Object, new("Pull", 1, false, [], [new(0, "Ring", text, number, whole)]), 0, 1);

        Assert.Equal(heard, gong.Heard);
    }

    [Fact]
    public void A_copy_takes_the_data_as_it_stands_and_refers_to_its_own_parts()
    {
        using var content = new TestContent(("props/Gate", Gate));
        var gate = Templates.Get("props/Gate")!;
        var hatch = gate.Get<Hatch>()!;
        hatch.speed = 7;
        hatch.size.width = 4;
        hatch.counts["made"] = 2;
        hatch.onGone = () => { };

        var copy = gate.Copy().Get<Hatch>()!;
        var leaf = copy.Object.Find("Frame/Leaf")!;

        Assert.Equal(["Gate(Clone) 7", "Leaf 3"], Hatch.Created);
        Assert.Equal((4, 5), (copy.size.width, copy.size.height));
        Assert.NotSame(hatch.size, copy.size);
        Assert.Equal([copy, leaf.Get<Hatch>()], copy.others);
        Assert.Equal((leaf, copy.Object), (copy.leaf, copy.debris));
        Assert.Equal((1, null), (copy.counts["made"], copy.onGone));
        copy.onOpen.Raise();
        Assert.Equal((0.5f, 0), (leaf.Get<Hatch>()!.Opened, hatch.twin!.Opened));
        Assert.Equal(2, hatch.onOpen.Wired.Count);
    }

    [Fact]
    public void A_scene_places_templates_whose_references_stay_their_own()
    {
        using var content = new TestContent(("props/Gate", Gate), ("scenes/test/Level_Yard", """
            children:
              - First: { extends: props/Gate, at: [1, 0, 0] }
              - Second:
                  extends: props/Gate
                  components: [Hatch: { speed: 9, twin: /First, leaf: $gong, debris: props/Gate/Frame }]
              - Second: { children: [Gong: { id: gong }] }
            """));

        var yard = Scenes.Load("Level_Yard");

        Assert.Empty(Content.Problems);
        Assert.Equal(["First 2", "Leaf 3", "Second 9", "Leaf 3"], Hatch.Created);
        var (first, second, gong) = (yard.Roots[0], yard.Roots[1].Get<Hatch>()!, yard.Roots[2].Children[0]);
        Assert.Same(first.Find("Frame/Leaf"), first.Get<Hatch>()!.leaf);
        Assert.Equal((first.Get<Hatch>(), gong), (second.twin, second.leaf));
        Assert.Same(Templates.Get("props/Gate")!.Find("Frame"), second.debris);
        Assert.Equal(["Level_Yard/First", "Level_Yard/Second", "Level_Yard/Second#2", "gong"],
            yard.Roots.Append(gong).Select(found => found.StableId));
    }

    [Theory]
    [InlineData("components: [Hutch: {}]", "1:14: no component 'Hutch'; nearest: Hatch")]
    [InlineData("components: [Hatch: { sped: 1 }]", "1:23: Hatch has no field 'sped'; nearest: speed")]
    [InlineData("components: [Hatch: { size: { with: 1 } }]", "1:31: Size has no field 'with'; nearest: width")]
    [InlineData("components: [Hatch: { leaf: /Laef }]\nchildren: [Leaf]", "1:29: no object '/Laef'; nearest: /Leaf")]
    [InlineData("components: [Hatch: { twin: /Leaf }]\nchildren: [Leaf]", "1:29: Leaf has no Hatch, only Transform")]
    [InlineData("components: [Hatch: { debris: props/Gat }]", "1:31: no template 'props/Gat'; nearest: props/Gate")]
    [InlineData("components: [Hatch: { mask: [Vison] }]", "1:30: no layer 'Vison'; nearest: Vision")]
    [InlineData("components: [Hatch: { onOpen: [{ target: /, call: Hatch.Opne }] }]", "1:51: no operation of Hatch 'Opne'; nearest: Open")]
    [InlineData("components: [Hatch: { onOpen: [{ target: /, call: Hatch.OpenTo }] }]", "1:51: Hatch.OpenTo needs 'with': share, a number")]
    [InlineData("components: [Hatch: { onOpen: [{ target: /, call: Hatch.OpenTo, with: half }] }]", "1:71: with must be a number, not 'half'")]
    [InlineData("components:\n  - Hatch:\n    speed: 1", "2:5: 'speed' must be indented further than 'Hatch', or get a dash of its own")]
    [InlineData("components: [Hatch: { onOpen: [{ target: /, call: Hatch.Open, whit: 1 }] }]", "1:63: 'whit' means nothing here; nearest: with")]
    [InlineData("components: [Hatch: { speed: NaN }]", "1:30: speed must be a number, not 'NaN'")]
    [InlineData("components: [Hatch: { debris: skins/Flat }]", "1:31: no template 'skins/Flat'; nearest: props/Gate")]
    [InlineData("components: [Picture: { skin: props/Gate }]", "1:31: no Skin 'props/Gate'; nearest: skins/Flat")]
    [InlineData("children: [Leaf: props/Gate]", "1:18: Leaf must be a map, not 'props/Gate'")]
    [InlineData("children: [Leaf: { extends: [props/Gate] }]", "1:29: extends must be a text, not [props/Gate]")]
    [InlineData("layr: Unit", "1:1: 'layr' means nothing here; nearest: layer")]
    public void A_mistake_in_a_template_is_told_by_the_check(string text, string message)
    {
        using var content = new TestContent(("props/Gate", text), ("skins/Flat", "round: 2"));

        Content.Check();

        Assert.Equal($"content/props/Gate.yaml:{message}", Assert.Single(Content.Problems));
        run.TakeErrors();
    }
}
