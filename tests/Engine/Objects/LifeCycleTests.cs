/// <summary>The order in which components come to life and go.</summary>
public sealed class LifeCycleTests
{
    sealed class Diary : Component
    {
        public static readonly List<string> Lines = [];

        void Write(string what) => Lines.Add($"{Name}:{what}");
        protected internal override void OnCreate() => Write("create");
        protected internal override void OnEnable() => Write("enable");
        protected internal override void OnFirstStep() => Write("first");
        protected internal override void OnStep() => Write("step");
        protected internal override void OnLateStep() => Write("late");
        protected internal override void OnDisable() => Write("disable");
        protected internal override void OnDestroy() => Write("destroy");

        public static string Read()
        {
            var all = string.Join(' ', Lines);
            Lines.Clear();
            return all;
        }
    }

    static SceneObject Template(string name, params SceneObject[] children)
    {
        var template = new SceneObject(name, new Transform());
        template.Attach(new Diary());
        foreach (var child in children)
            child.Link(null, template);
        return template;
    }

    public LifeCycleTests() => Diary.Lines.Clear();

    [Fact]
    public void A_tree_is_created_whole_before_anything_in_it_is_enabled_and_takes_first_steps_with_the_next_frame()
    {
        using var run = new TestRun();
        var copy = Template("A", Template("B"), Template("C")).Copy();
        Assert.Equal("A(Clone):create B:create C:create A(Clone):enable B:enable C:enable", Diary.Read());
        run.Frames(1);
        Assert.Equal("A(Clone):first B:first C:first A(Clone):step B:step C:step A(Clone):late B:late C:late", Diary.Read());
        copy.Destroy();
        Assert.True(copy.Alive());
        Diary.Lines.Clear();
        run.Frames(1);
        Assert.EndsWith("A(Clone):disable A(Clone):destroy B:disable B:destroy C:disable C:destroy", Diary.Read());
        Assert.False(copy.Alive());
        copy.DestroyNow();
        Assert.Equal("", Diary.Read());
    }

    [Fact]
    public void An_inactive_object_waits_for_its_activation_and_a_disabled_component_is_still_created()
    {
        using var run = new TestRun();
        var sleeper = Template("Sleeper");
        sleeper.SetActive(false);
        var copy = sleeper.Copy();
        copy.Get<Diary>()!.enabled = false;
        run.Frames(1);
        Assert.Equal("", Diary.Read());
        copy.SetActive(true);
        run.Frames(1);
        Assert.Equal("Sleeper(Clone):create", Diary.Read());
        copy.Get<Diary>()!.enabled = true;
        Assert.Equal("Sleeper(Clone):enable", Diary.Read());
    }

    [Fact]
    public void Steps_go_by_creation_also_after_a_component_was_off()
    {
        using var run = new TestRun();
        var first = Template("1").Copy();
        Template("2").Copy();
        run.Frames(1);
        first.SetActive(false);
        run.Frames(1);
        first.SetActive(true);
        Diary.Lines.Clear();
        run.Frames(1);
        Assert.Equal("1(Clone):step 2(Clone):step 1(Clone):late 2(Clone):late", Diary.Read());
    }

    sealed class Seeker : Component
    {
        public Seeker? Friend;
        public Vector3 Born;
        public string Above = "";

        protected internal override void OnCreate()
        {
            Born = Transform.Position;
            Above = Object.Parent.OrNone() is { } parent ? parent.Name : "";
        }
    }

    [Fact]
    public void A_copy_has_its_place_and_parent_before_creation_and_its_references_stay_in_the_family()
    {
        using var run = new TestRun();
        var outsider = new SceneObject("Outsider").Add<Seeker>();
        var template = new SceneObject("Pair", new Transform());
        var left = new Seeker { Friend = outsider };
        var right = new Seeker { Friend = left };
        template.Attach(left);
        template.Attach(right);
        var home = new SceneObject("Home");
        home.Transform.Position = new(5, 0, 0);

        var copies = template.Copy(new(1, 2, 3), Quaternion.Identity, home).GetAll<Seeker>();
        Assert.Equal((new Vector3(1, 2, 3), "Home"), (copies[0].Born, copies[0].Above));
        Assert.Same(outsider, copies[0].Friend);
        Assert.Same(copies[0], copies[1].Friend);
        Assert.True(template.IsTemplate);
        Assert.Empty(Scenes.All<Seeker>().Except([outsider, .. copies]));
    }

    [Fact]
    public void Handlers_may_leave_while_an_event_is_raised()
    {
        var heard = new List<string>();
        var list = new EventList();
        void First()
        {
            heard.Add("first");
            list.Remove(First);
            list.Remove(Second);
        }
        void Second() => heard.Add("second");
        list.Add(First);
        list.Add(Second);
        list.Raise();
        list.Raise();
        Assert.Equal(["first", "second"], heard);
        Assert.False(list.HasListeners);
    }

    [Fact]
    public void Placement_goes_through_parents_and_survives_a_move_when_asked()
    {
        using var run = new TestRun();
        var parent = new SceneObject("Parent");
        parent.Transform.Position = new(10, 0, 0);
        parent.Transform.Angles = new(0, 90, 0);
        var child = new SceneObject("Child", parent);
        child.Transform.LocalPosition = new(0, 0, 2);
        Assert.True(Maths.Nearly(new(12, 0, 0), child.Transform.Position), "Yaw turns north to east.");
        child.SetParent(null);
        Assert.True(Maths.Nearly(new(12, 0, 0), child.Transform.LocalPosition));
        Assert.Equal(90, child.Transform.LocalAngles.Y, 0.001);
        child.SetParent(parent, keepWorld: false);
        Assert.True(Maths.Nearly(new(10, 0, -12), child.Transform.Position));
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 200, 350)]
    [InlineData(300, 5, 90)]
    [InlineData(90, 45, 0)]
    public void Angles_read_back_as_they_were_set(float x, float y, float z)
    {
        var angles = Maths.ToAngles(Maths.FromAngles(new(x, y, z)));
        Assert.Equal(0, Maths.Angle(Maths.FromAngles(angles), Maths.FromAngles(new(x, y, z))), 0.1);
        Assert.All(new[] { angles.X, angles.Y, angles.Z }, angle => Assert.InRange(angle, 0, 359.9999f));
        if (x != 90)
            Assert.True(Vector3.Distance(new(x, y, z), angles) < 0.01, $"{angles}");
    }

    sealed class Hook : Component
    {
        public Action? WhenStepping, WhenDestroyed;

        protected internal override void OnStep() => WhenStepping?.Invoke();
        protected internal override void OnDestroy() => WhenDestroyed?.Invoke();
    }

    public enum LastWish { DestroyItAgain, DestroyItsParent, SwitchItOn, GiveItARoutine }

    [Theory]
    [InlineData(LastWish.DestroyItAgain)]
    [InlineData(LastWish.DestroyItsParent)]
    [InlineData(LastWish.SwitchItOn)]
    [InlineData(LastWish.GiveItARoutine)]
    public void A_component_goes_once_and_for_good_whatever_its_neighbour_does_in_going(LastWish wish)
    {
        using var run = new TestRun();
        var parent = new SceneObject("Parent");
        var doomed = new SceneObject("A", parent);
        var diary = doomed.Add<Diary>();
        static IEnumerator Haunt()
        {
            yield return null;
            Diary.Lines.Add("haunting");
        }
        doomed.Add<Hook>().WhenDestroyed = wish switch
        {
            LastWish.DestroyItAgain => diary.DestroyNow,
            LastWish.DestroyItsParent => parent.DestroyNow,
            LastWish.SwitchItOn => () => (diary.enabled, diary.enabled) = (false, true),
            _ => () => diary.Run(Haunt()),
        };
        Diary.Lines.Clear();
        doomed.DestroyNow();
        run.Frames(2);
        Assert.Equal("A:disable A:destroy", Diary.Read());
    }

    [StepOrder(-5)]
    sealed class Early : Component
    {
        protected internal override void OnStep() => Diary.Lines.Add("early");
    }

    [Fact]
    public void Nobody_steps_twice_in_the_frame_that_brings_an_earlier_class()
    {
        using var run = new TestRun();
        var hook = new SceneObject("A").Add<Hook>();
        hook.WhenStepping = () =>
        {
            Diary.Lines.Add("usual");
            if (!hook.Get<Early>().Alive())
                hook.Object.Add<Early>();
        };
        run.Frames(2);
        Assert.Equal("usual early usual", Diary.Read());
    }
}
