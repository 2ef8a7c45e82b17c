using Tarnwick;

public class ObservableTests
{
    readonly List<(int, int)> told = [];

    ClampedInt Health(int value)
    {
        var health = new ClampedInt();
        health.max.Value = 10;
        health.data.Value = value;
        health.data.onValueChanged.Add((old, now) => told.Add((old, now)));
        return health;
    }

    [Fact]
    public void Every_write_is_told_even_one_that_changes_nothing()
    {
        var health = Health(5);
        health.data.Value = 5;
        health.data.Subtract(2);
        Assert.Equal([(5, 5), (5, 3)], told);
    }

    [Fact]
    public void Listeners_hear_the_clamped_value()
    {
        var health = Health(7);
        health.data.Value = 15;
        health.data.Add(-20);
        Assert.Equal([(7, 10), (10, 0)], told);
    }

    [Fact]
    public void A_lower_limit_takes_the_value_along_unannounced()
    {
        var health = Health(7);
        health.max.Value = 4;
        Assert.Equal(4, health.data.Value);
        Assert.Empty(told);
    }

    [Fact]
    public void The_lower_bound_wins_over_the_upper()
    {
        var health = Health(7);
        health.min.Value = 12;
        health.data.Value = 20;
        Assert.Equal(12, health.data.Value);
    }

    [Fact]
    public void While_a_level_starts_nothing_is_clamped()
    {
        var health = Health(7);
        InitialisationManager.initialising = true;
        health.data.Value = 15;
        InitialisationManager.initialising = false;
        Assert.Equal(15, health.data.Value);
    }

    [Fact]
    public void A_modifier_shapes_what_is_read_but_not_what_is_kept()
    {
        var range = new IntWrapper(3) { onGetValue = value => value * 2 };
        range.onValueChanged.Add((old, now) => told.Add((old, now)));
        range.Add(1);
        range.Update();
        Assert.Equal([(3, 8), (8, 8)], told);
        Assert.Equal(4, range.baseValue);
    }
}
