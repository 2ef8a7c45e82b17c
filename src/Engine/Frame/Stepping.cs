using System.Reflection;

namespace Engine;

/// <summary>Frame steps go by creation; a class with a lower number steps earlier than all with a higher one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Who steps in each frame, and in which order: only classes that override a step are ever listed.</summary>
static class Stepping
{
    sealed record Habits(bool Steps, bool StepsLate, int Order);

    /// <summary>Components in order of creation. One that rests keeps its place; the destroyed are swept now and then.</summary>
    sealed class Line
    {
        public readonly List<Component> Members = [];
        int goneSince;

        public void Sweep()
        {
            // Cheap to pass over, so worth the sweep only now and then.
            if (++goneSince < 64)
                return;
            goneSince = 0;
            Members.RemoveAll(static component => component.IsDestroyed);
        }
    }

    static readonly Dictionary<Type, Habits> habitsOf = [];
    static readonly SortedList<int, Line> steps = [], lateSteps = [];
    static readonly List<Component> newcomers = [];

    public static void Join(Component component)
    {
        var habits = Of(component.GetType());
        if (habits.Steps)
            LineOf(steps, habits.Order).Members.Add(component);
        if (habits.StepsLate)
            LineOf(lateSteps, habits.Order).Members.Add(component);
    }

    public static void AwaitFirstStep(Component component) => newcomers.Add(component);

    /// <summary>First steps may create others, which then take theirs in the same frame.</summary>
    public static void TakeFirstSteps()
    {
        for (var i = 0; i < newcomers.Count; i++)
            newcomers[i].TakeFirstStep();
        newcomers.Clear();
    }

    public static void Step() => Walk(steps, static component => component.OnStep());

    public static void StepLate() => Walk(lateSteps, static component => component.OnLateStep());

    static void Walk(SortedList<int, Line> lines, Action<Component> step)
    {
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines.Values[i];
            var members = line.Members;
            // Who joins during the walk steps from the next frame on.
            for (int m = 0, count = members.Count; m < count; m++)
                if (members[m] is { IsRunning: true, HasTakenFirstStep: true } component)
                    Guard.Call(component, step);
            line.Sweep();
            // A step may have brought a class whose line lies before this one.
            i = lines.IndexOfValue(line);
        }
    }

    public static void Reset()
    {
        steps.Clear();
        lateSteps.Clear();
        newcomers.Clear();
    }

    static Line LineOf(SortedList<int, Line> lines, int order) =>
        lines.TryGetValue(order, out var line) ? line : lines[order] = new Line();

    static Habits Of(Type type)
    {
        if (habitsOf.TryGetValue(type, out var known))
            return known;
        bool Overrides(string step) =>
            type.GetMethod(step, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
        return habitsOf[type] = new Habits(
            Overrides(nameof(Component.OnStep)),
            Overrides(nameof(Component.OnLateStep)),
            type.GetCustomAttribute<StepOrderAttribute>()?.Order ?? 0);
    }
}
