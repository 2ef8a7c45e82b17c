using Tarnwick.Reflection;

public class ReflectionExtensionsTests
{
    class Creature
    {
        int secret = 7;
        protected int age = 3;
        public int Tell() => secret;
    }

    sealed class Guard : Creature
    {
        public int health = 10;
        public int Health { get; private set; } = 20;
        public long steps;
        public Rank rank;
        public string? post = "gate";
        public int Strength => 5;
        public void Steps() { }
    }

    enum Rank { Low, High }

    readonly Guard guard = new();

    [Theory]
    [InlineData("health", 20)] // A property comes before a field of the same name.
    [InlineData("AGE", 3)]
    [InlineData("secret", null)]
    [InlineData("steps", null)] // So does a method, which has no value.
    [InlineData("nothing", null)]
    public void A_member_is_read_by_its_name_in_any_case(string name, object? value) =>
        Assert.Equal(value, guard.GetMemberValue(name));

    [Theory]
    [InlineData("health", 1, true)]
    [InlineData("Health", 1, true)]
    [InlineData("HEALTH", 1, false)]
    [InlineData("secret", 1, false)]
    [InlineData("Strength", 1, false)]
    [InlineData("steps", 1, true)]
    [InlineData("rank", 1, true)]
    [InlineData("post", null, true)]
    public void A_member_is_written_by_its_exact_name(string name, object? value, bool written) =>
        Assert.Equal(written, guard.SetMemberValue(name, value));

    [Fact]
    public void A_written_value_arrives_or_the_old_one_stays()
    {
        guard.SetMemberValue("health", 1);
        guard.SetMemberValue("Health", 2);
        guard.SetMemberValue("steps", 3);
        guard.SetMemberValue("rank", 1);
        Assert.Equal((1, 2, 3L, Rank.High), (guard.health, guard.Health, guard.steps, guard.rank));

        Assert.Throws<ArgumentException>(() => guard.SetMemberValue("health", "4"));
        Assert.Throws<ArgumentException>(() => guard.SetMemberValue("health", 4L));
        Assert.Equal(1, guard.health);

        guard.SetMemberValue("health", null);
        Assert.Equal(0, guard.health);
    }

    [Fact]
    public void A_members_description_is_found_even_when_a_base_class_hides_it()
    {
        Assert.Equal(typeof(int), guard.GetMemberInfo("SECRET")!.GetReturnType());
        Assert.Null(guard.GetMemberInfo("nothing").GetReturnType());
    }

    [Fact]
    public void What_was_read_once_is_not_kept_alive()
    {
        var gone = Read();
        GC.Collect();
        Assert.False(gone.IsAlive);

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference Read()
        {
            var passing = new Guard();
            passing.GetMemberValue("health");
            return new(passing);
        }
    }

    [Fact]
    public void Fields_that_hold_an_object_are_found_also_in_their_lists()
    {
        using var run = new TestRun();
        var lost = new SceneObject("Lost");
        new SceneObject("Maker", new SceneObject("Level")).Add<InstantiatePrefabs>().prefabs.Add(lost);
        new SceneObject("Markers").Add<Prefabs>().investigateTilePrefab = lost;

        Assert.Equal([("Level/Maker", "prefabs"), ("Markers", "investigateTilePrefab")],
            ReflectionExtensions.FindAllReferences([lost]).Select(found => (found.path, found.field.Name)));
    }
}
