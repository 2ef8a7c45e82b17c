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

        /// <summary>Runs thousands of times in a frame, so it calls the steps itself and not through a delegate.</summary>
        public void Step(bool late)
        {
            // Who joins during the walk steps from the next frame on.
            for (int i = 0, count = Members.Count; i < count; i++)
                if (Members[i] is { IsRunning: true, HasTakenFirstStep: true } component)
                    try
                    {
                        if (late)
                            component.OnLateStep();
                        else
                            component.OnStep();
                    }
                    catch (Exception exception)
                    {
                        Guard.Report(component, exception);
                    }
        }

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

    public static void Step() => Walk(steps, late: false);

    public static void StepLate() => Walk(lateSteps, late: true);

    static void Walk(SortedList<int, Line> lines, bool late)
    {
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines.Values[i];
            line.Step(late);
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
