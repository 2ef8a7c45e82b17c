using Tarnwick;

public class ListTests
{
    readonly List<string> letters = ["a", "b", "c"];

    [Theory]
    [InlineData(1, false, "b")]
    [InlineData(3, false, null)]
    [InlineData(-1, false, null)]
    [InlineData(7, true, "a")]
    [InlineData(-1, true, "c")]
    public void An_index_outside_a_list_is_none_or_comes_round(int index, bool loop, string? item) =>
        Assert.Equal(item, letters.GetSafe(index, loop));

    [Fact]
    public void An_empty_list_has_nothing_to_pick()
    {
        Assert.Null(Array.Empty<string>().GetSafe(0, loop: true));
        Assert.Null(Array.Empty<string>().Highest(word => word.Length));
        Assert.Null(Array.Empty<string>().Rand());
    }

    [Fact]
    public void Every_order_of_a_shuffled_list_is_about_as_likely()
    {
        using var run = new TestRun();
        var orders = new Dictionary<string, int>();
        for (var i = 0; i < 6000; i++)
        {
            letters.Shuffle();
            var order = string.Concat(letters);
            orders[order] = orders.GetValueOrDefault(order) + 1;
        }
        Assert.Equal(6, orders.Count);
        Assert.All(orders.Values, count => Assert.InRange(count, 850, 1150));
    }

    [Fact]
    public void Of_equal_scores_the_first_wins_and_a_limit_is_never_picked()
    {
        Assert.Equal("b", letters.Highest(letter => letter == "a" ? 1 : 2));
        Assert.Equal("b", letters.Lowest(letter => letter == "a" ? 2 : 1));
        Assert.Null(letters.Lowest(letter => letter == "a" ? float.MaxValue : float.NaN));
    }

    sealed class Column : GenericGridColumn<string>;

    [Fact]
    public void A_resized_grid_keeps_the_cells_that_remain_inside()
    {
        var grid = new GenericGrid<string, Column>();
        grid.SetSize(3, 2);
        grid.Set(1, 1, "kept");
        grid.Set(2, 0, "dropped");
        grid.Set(3, 0, "outside");
        grid.SetSize(2, 4);

        Assert.Equal((2, 4), (grid.SizeX, grid.SizeY));
        Assert.Equal(["kept"], grid.All());
        Assert.Equal("kept", grid.Get(1, 1));
        Assert.Null(grid.Get(-1, 0));
        Assert.Null(grid.Get(0, 4));
    }

    [Theory]
    [InlineData(0, 2, "bacd")]
    [InlineData(3, 1, "adbc")]
    [InlineData(0, 9, "bcad")]
    [InlineData(7, 0, "abcd")]
    public void An_element_moves_before_another(int from, int to, string order)
    {
        var list = "abcd".ToList();
        list.MoveTo(from, to);
        Assert.Equal(order, string.Concat(list));
    }

    [Fact]
    public void Only_the_repeats_that_a_condition_names_go()
    {
        var list = "abacb".ToList();
        list.RemoveDuplicates(letter => letter == 'b');
        Assert.Equal("abac", string.Concat(list));
        list.RemoveDuplicates();
        Assert.Equal("abc", string.Concat(list));
    }

    [Fact]
    public void Numbers_in_names_are_sorted_as_numbers()
    {
        string[] names = ["Item10", "Item 2", "Item", "Item1", "gem"];
        Assert.Equal(["gem", "Item1", "Item 2", "Item10", "Item"], names.Order(new QUON.Utils.NaturalSortComparer(true)));
    }
}
