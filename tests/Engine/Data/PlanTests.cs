public sealed class PlanTests : IDisposable
{
    readonly TestContent content = new(
        ("plans/Good", """
            drawing: |
              +---+---+---+---+
              | a   aL: b   b |
              +   +   +   +   +
              | a   a D b   b |
              +---+---+   +DDD+
                      | b   . |
              +   +   +---+---+
            """),
        ("plans/Shifted", """
            drawing: |
              +---+---+
              | a   a |
              +----+---+
              | a   a |
              +---+---+
            """));

    readonly Plan plan;

    public PlanTests() => plan = new(Content.Read("plans/Good")["drawing"]);

    public void Dispose() => content.Dispose();

    [Fact]
    public void Cells_have_north_at_the_top_and_lines_end_where_areas_do()
    {
        Assert.Equal((4, 3), (plan.Width, plan.Height));
        Assert.Equal(10, plan.Cells.Count);
        Assert.Contains(plan.Cells, cell => cell is { X: 1, Y: 2, Area: 'a', Mark: "L" });
        Assert.Contains(plan.Cells, cell => cell is { X: 3, Y: 0, Area: '.', Mark: "" });

        var lines = plan.Lines.Select(line => (line.Mark, line.IsUpright, line.Middle, line.Length)).ToList();
        Assert.Contains(('|', false, new Vector2(0.5f, 2.5f), 2), lines);
        Assert.Contains(('|', false, new Vector2(2.5f, 2.5f), 2), lines);
        Assert.Contains(('|', true, new Vector2(-0.5f, 1.5f), 2), lines);
        Assert.Contains((':', true, new Vector2(1.5f, 2), 1), lines);
        Assert.Contains(('D', true, new Vector2(1.5f, 1), 1), lines);
        Assert.Contains(('D', false, new Vector2(3, 0.5f), 1), lines);
        Assert.Equal(12, lines.Count);
    }

    [Fact]
    public void An_area_is_covered_by_few_rectangles() =>
        Assert.Equal([new(2, 0, 1, 1), new(2, 1, 2, 2)], plan.Cover('b'));

    [Fact]
    public void A_character_too_many_is_told_where_it_stands()
    {
        Assert.Empty(new Plan(Content.Read("plans/Shifted")["drawing"]).Cells);

        Assert.Equal(["content/plans/Shifted.yaml:4:7: a corner '+' belongs here, not '-'"], Content.Problems);
    }
}
