using QUON.Utils;

public class ObjectPoolTests
{
    static SceneObject Template() => new("Tile", new Transform());

    [Fact]
    public void A_pool_gives_its_copies_and_takes_them_back()
    {
        using var run = new TestRun();
        var template = Template();
        ObjectPool.CreatePool(template, 2);
        Assert.True(template.ActiveSelf);
        var pool = Scenes.First<ObjectPool>()!.Object;
        Assert.Equal([false, false], pool.Children.Select(copy => copy.Active));

        SceneObject[] spawned = [ObjectPool.Spawn(template), ObjectPool.Spawn(template), ObjectPool.Spawn(template)];
        Assert.All(spawned, copy => Assert.True(copy.Active));
        spawned[0].SetParent(new SceneObject("Screen"));
        ObjectPool.RecycleAll(template);
        Assert.Equal(spawned.ToHashSet(), pool.Children.ToHashSet());
        Assert.All(spawned, copy => Assert.False(copy.Active));
        Assert.Contains(ObjectPool.Spawn(template), spawned);
    }

    [Fact]
    public void A_pool_whose_copies_were_destroyed_makes_a_new_one()
    {
        using var run = new TestRun();
        var template = Template();
        ObjectPool.CreatePool(template, 1);
        Scenes.First<ObjectPool>()!.Object.Children[0].DestroyNow();
        Assert.True(ObjectPool.Spawn(template).Alive());
    }

    [Fact]
    public void What_no_pool_spawned_is_destroyed()
    {
        using var run = new TestRun();
        var copy = ObjectPool.Spawn(Template());
        ObjectPool.Recycle(copy);
        Assert.False(copy.Alive());
    }

    [Fact]
    public void A_copy_that_came_back_before_its_time_stays_in_the_pool()
    {
        using var run = new TestRun();
        var template = Template();
        template.CreatePool();
        var (early, late) = (template.Spawn(), template.Spawn());
        early.Recycle(1);
        late.Recycle(1);
        early.Recycle();
        Assert.Equal(1, template.CountSpawned());

        run.Seconds(1.1f);

        Assert.Equal([late, early], template.GetPooled().Living());
    }
}
