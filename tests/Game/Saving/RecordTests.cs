/*
 * Checks how marked members become JSON text and how such text is read back. Derived goes out
 * through ToJSON, while Read feeds handwritten members through a RecordLoader into a new Plain.
 * Plain values that do not parse fall back quietly, but a list element whose class is missing or
 * unfit throws a FormatException.
 */
using Tarnwick;
using Tarnwick.Saving;
using Tarnwick.Utils;

public sealed class RecordTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    public class Plain
    {
        /// <summary>
        /// The starting values differ from most of the expected fallbacks, so a member that was
        /// merely left alone shows: number starts at 1 and must end at 0.
        /// </summary>
        [GameSave] public string text = "as made";
        [GameSave] public string? maybe = "as made";
        [GameSave] public Faction side = Faction.Human;
        [GameSave] public float number = 1;
        [GameSave] public Type? type = typeof(Door);
        [GameSave] public IntWrapper? wrapped;
        [GameSave] public List<PassiveEffect> rules = [];
        [GameSave] public List<IntVector2> cells = [new(9, 9), new(8, 8)];
        public int secret;
    }

    public class Base
    {
        [GameSave] public int shared;
        /// <summary>
        /// Absent from the text of a Derived, because the object's own type is not Base.
        /// </summary>
        [GameSave(OwnTypeOnly = true)] public int own;
        [GameSave] int Hidden => 1;
        [GameSave] public bool Inherited => true;
    }

    public sealed class Derived : Base
    {
        [GameSave] public Vector3 place = new(1.5f, 0, -3.254f);
        /// <summary>
        /// Marked, yet its key is absent from the expected text, whereas the null of Nothing is
        /// written as NULL.
        /// </summary>
        [GameSave] public object empty = new();
        [GameSave] public Dictionary<IntVector2, Faction> map = new() { [new(4, -2)] = Faction.Human | Faction.Alien };
        [GameSave] public List<int>? Nothing => null;
    }

    static Plain Read(string members) => new RecordLoader(_ => null).FromJSON(new Plain(), JSONObject.Parse($"{{{members}}}"));

    [Fact]
    public void A_record_lists_properties_before_fields_and_its_own_before_what_it_inherits() => Assert.Equal(
        """{"TYPE":"RecordTests.Derived","Nothing":"NULL","Inherited":"True","place":"(1.50, 0.00, -3.25)","""
        + "\"map\":[{\"Key\":\"(4,-2)\",\"Value\":\"Human, Alien\"}],\"shared\":\"0\"}",
        new Derived().ToJSON()!.ToString());

    /// <summary>
    /// The key a stands twice because parsing must keep both entries in their order.
    /// </summary>
    [Fact]
    public void The_pretty_layout_indents_by_tabs_and_escapes_only_what_it_must() => Assert.Equal(
        "{\n\t\"a\":[\n\t\t\"é\\\"\\\\\\u0001\"\n\t],\n\t\"a\":{}\n}",
        JSONObject.Parse("""{"a":["\u00e9\"\\\u0001"],"a":{}}""").ToString(pretty: true));

    [Fact]
    public void What_does_not_parse_falls_back_and_what_is_not_marked_is_out_of_reach()
    {
        var read = Read("""
            "text":"NULL","maybe":"NULL","side":"Martian","number":"NaN","type":"System.IO.File","secret":"1","rules":"NULL",
            "wrapped":{"TYPE":"Tarnwick.IntWrapper","SaveValue":"12"},"cells":["(1,2)","(3)","(0,-1)"]
            """);

        Assert.Equal(("", null, Faction.Human, 0, null, 0), (read.text, read.maybe, read.side, read.number, read.type, read.secret));
        Assert.Equal((12, 0), (read.wrapped!.Value, read.rules.Count));
        // The loaded list replaces the two cells made at the start, and "(3)" becomes (0,0)
        // instead of being dropped, so later cells keep their index.
        Assert.Equal([new(1, 2), new(0, 0), new(0, -1)], read.cells);
    }

    [Fact]
    public void An_element_is_made_of_the_class_that_its_record_names() => Assert.True(Assert.IsType<DisableUnitActionPassiveEffect>(
        Assert.Single(Read(""" "rules":[{"TYPE":"DisableUnitActionPassiveEffect","enabled":"True"}] """).rules)).enabled);

    /// <summary>
    /// IntWrapper loads well into a member of its own type, but is refused here as an element of a
    /// list of PassiveEffect.
    /// </summary>
    [Theory]
    [InlineData("System.Diagnostics.Process")]
    [InlineData("Tarnwick.IntWrapper")]
    [InlineData("Entity")]
    public void No_other_class_is_made_for_a_file(string name) =>
        Assert.Throws<FormatException>(() => Read($$""" "rules":[{"TYPE":"{{name}}"}] """));

    [Fact]
    public void An_element_without_a_class_is_no_gap_in_the_list() =>
        Assert.Throws<FormatException>(() => Read(""" "rules":[{"enabled":"True"}] """));
}
