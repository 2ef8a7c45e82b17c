public class LayoutTests
{
    /// <summary>Left, bottom, right and top edge on a screen of 1280 by 720.</summary>
    static Vector4 EdgesOf(string path)
    {
        var rect = (RectTransform)Scenes.Object("Screen/" + path)!.Transform;
        Vector3 low = rect.ToWorld(new(rect.Corner, 0)), high = rect.ToWorld(new(rect.Corner + rect.Size, 0));
        return new(MathF.Round(low.X), MathF.Round(low.Y), MathF.Round(high.X), MathF.Round(high.Y));
    }

    [Fact]
    public void Rows_columns_and_grids_share_the_room_among_their_children()
    {
        using var content = new TestContent(("scenes/Test", """
            children:
              - Screen:
                  components: [Canvas]
                  children:
                    - Column:
                        rect: { left: 100, top: 20, width: 300, height: 400 }
                        components: [ColumnLayout: { padding: [10, 20, 30, 40], spacing: 5 }]
                        children:
                          - Head: { rect: { height: 50 } }
                          - Hidden: { active: false, rect: { height: 500 } }
                          - Row:
                              rect: { height: 60 }
                              components: [RowLayout: { spacing: 10 }]
                              children:
                                - Icon: { rect: { width: 60, height: 20 } }
                                - Rest: {}
                          - Grid:
                              components: [GridLayout: { cell: [100, 30], spacing: 10 }]
                              children: [A: {}, B: {}, C: {}]
                          - Foot: {}
            """));
        using var run = new TestRun("Test");
        run.Frames(1);

        Assert.Equal(new(110, 630, 370, 680), EdgesOf("Column/Head"));
        Assert.Equal(new(110, 585, 170, 605), EdgesOf("Column/Row/Icon"));
        Assert.Equal(new(180, 565, 370, 625), EdgesOf("Column/Row/Rest"));
        Assert.Equal(new(110, 490, 210, 520), EdgesOf("Column/Grid/C"));
        Assert.Equal(new(110, 340, 370, 485), EdgesOf("Column/Foot"));

        // A child that leaves keeps its own distances again, and the others close the gap.
        var head = Scenes.Object("Head")!;
        head.SetParent(Scenes.Object("Screen"), keepWorld: false);
        run.Frames(1);
        Assert.Equal(new(0, 335, 1280, 385), EdgesOf("Head"));
        Assert.Equal(new(180, 620, 370, 680), EdgesOf("Column/Row/Rest"));
    }

    [Fact]
    public void A_free_child_takes_no_room_and_a_grid_of_rows_stacks_its_columns_from_the_lower_right()
    {
        using var content = new TestContent(("scenes/Test", """
            children:
              - Screen:
                  components: [Canvas]
                  children:
                    - Grid:
                        rect: { left: 0, bottom: 0, width: 100, height: 100 }
                        components: [GridLayout: { cell: [30, 30], spacing: 5, rows: 2 }]
                        children: [A: {}, Free: { rect: { left: 1, top: 2, width: 8, height: 8, free: true } }, B: {}, C: {}]
            """));
        using var run = new TestRun("Test");
        run.Frames(1);

        Assert.Equal(new(1, 90, 9, 98), EdgesOf("Grid/Free"));
        Assert.Equal(new(70, 35, 100, 65), EdgesOf("Grid/B"));
        Assert.Equal(new(35, 0, 65, 30), EdgesOf("Grid/C"));
    }

    [Fact]
    public void A_bubble_fits_its_text_and_tells_of_its_size_once()
    {
        using var run = new TestRun();
        var canvas = new SceneObject("Screen").Add<Canvas>().Object;
        var bubble = new SceneObject("Bubble", canvas);
        var label = bubble.Add<Label>();
        var listener = bubble.Add<SizeListener>();
        (label.Text, label.Rect.AnchorHigh, label.Rect.FitsWidth, label.Rect.FitsHeight) = ("Hello", Vector2.Zero, true, true);
        run.Frames(3);

        var small = label.Rect.Size;
        Assert.Single(label.Layout.Lines);
        Assert.Equal(1, listener.Times);

        (label.Text, label.Rect.FitsWidth) = ("Hello, is there anybody out there?", false);
        run.Frames(3);
        Assert.Equal(small.X, label.Rect.Size.X);
        Assert.Equal(small.Y * label.Layout.Lines.Count, label.Rect.Size.Y, 0.1f);
        Assert.Equal((2, true), (listener.Times, label.Layout.Lines.Count > 3));
    }

    sealed class SizeListener : Component
    {
        public int Times;
        protected internal override void OnRectChanged() => Times++;
    }
}
