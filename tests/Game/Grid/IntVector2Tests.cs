using System.ComponentModel;
using Tarnwick;

public class IntVector2Tests
{
    [Theory]
    [InlineData("(-3,12)", -3, 12)]
    [InlineData("3,4", 3, 4)]
    [InlineData("( 3 , 4 )", 3, 4)]
    [InlineData("(a,4)", 0, 4)]
    public void A_cell_is_read_from_its_text(string text, int x, int y) =>
        Assert.Equal(new IntVector2(x, y), TypeDescriptor.GetConverter(typeof(IntVector2)).ConvertFrom(text));

    [Theory]
    [InlineData("(7)")]
    [InlineData("(1,2,3)")]
    [InlineData(5)]
    public void What_names_no_cell_gives_none(object value) =>
        Assert.Null(TypeDescriptor.GetConverter(typeof(IntVector2)).ConvertFrom(value));

    [Fact]
    public void A_cell_counts_in_whole_steps()
    {
        var cell = new IntVector2(2, 2) + new IntVector2(1, -3) * 2;
        Assert.Equal("(4,-4)", cell.ToString());
        Assert.Equal(5f, IntVector2.Distance(new IntVector2(0, 0), new IntVector2(3, 4)));
    }
}
