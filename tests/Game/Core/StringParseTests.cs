using Tarnwick;
using Tarnwick.Utils;

public class StringParseTests
{
    public static TheoryData<string, object> Texts => new()
    {
        { " TRUE ", true },
        { "yes", false },
        { " 42 ", 42 },
        { "12a", 0 },
        { "-1.5e1", -15f },
        { "(1, 2)", new Vector3(1, 2, 0) },
        { "1 x 3 4 5", new Vector3(1, 0, 3) },
        { "(0, 0, 0, 1)", Quaternion.Identity },
        { "friday", DayOfWeek.Friday },
        { "(3,-4)", new IntVector2(3, -4) },
        { "7000000000", 7_000_000_000L },
        { "as it stands", "as it stands" },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void A_value_is_read_by_its_type(string text, object value) =>
        Assert.Equal(value, StringParse.ToObject(text, " ,()", value.GetType()));

    [Fact]
    public void What_has_no_text_form_is_none_and_a_wrong_name_is_an_error()
    {
        Assert.Null(StringParse.ToObject("1", " ", typeof(List<int>)));
        Assert.Throws<ArgumentException>(() => StringParse.ToObject("someday", " ", typeof(DayOfWeek)));
    }

    [Theory]
    [InlineData(7, 5)]
    [InlineData(12.5f, 10)]
    [InlineData(-7.5f, -10)]
    public void A_value_snaps_to_a_step(float value, float snapped) => Assert.Equal(snapped, MathUtil.Round(value, 5));

    [Fact]
    public void Of_two_as_near_the_first_is_the_closest()
    {
        Assert.Equal(45, MathUtil.GetClosest(67.5f, [0, 45, 90]));
        Assert.Equal(0, MathUtil.GetClosest(50, []));
    }
}
