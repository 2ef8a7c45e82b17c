/// <summary>A mark for a goal: open, or reached.</summary>
public sealed class GoalItem : Component
{
    /// <summary>What is seen of the goal while it is open, and once it is reached.</summary>
    public SceneObject? Unachieved, Achieved;

    public void SetAchieved(bool isAchieved = true)
    {
        Achieved.OrNone()?.SetActive(isAchieved);
        Unachieved.OrNone()?.SetActive(!isAchieved);
    }
}

/// <summary>The parts of a tab, for the screen that has it.</summary>
public sealed class TabUI : Component
{
    /// <summary>The tab's words.</summary>
    public Label? text;

    /// <summary>The tab's picture.</summary>
    public SceneObject? image;
}

/// <summary>A ring that fills and empties, a second each way.</summary>
public sealed class LoadingCircle : Component
{
    /// <summary>The ring.</summary>
    public Picture? fill;

    bool clockwise = true;

    protected override void OnStep()
    {
        if (!fill.Alive())
            return;
        fill.Fill = Maths.MoveToward(fill.Fill, clockwise ? 1 : 0, Time.Step);
        // Pictures fill one way only; mirrored, the ring's tail runs on behind its head.
        fill.Transform.LocalScale = new(clockwise ? 1 : -1, 1, 1);
        clockwise = fill.Fill <= 0 || clockwise && fill.Fill < 1;
    }
}

/// <summary>The parts of a button that a lesson lights up.</summary>
public sealed class ButtonUIContainer : Component
{
    /// <summary>The button's words.</summary>
    public Label? text;

    /// <summary>The glow around the button.</summary>
    public SceneObject? glowImage;
}
