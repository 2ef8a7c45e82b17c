/// <summary>A button that changes its size and picture while it is pressed.</summary>
public sealed class ScaleButton : Component, IPressListener
{
    /// <summary>The button's size when pressed.</summary>
    public Vector3 scale = Vector3.One;

    /// <summary>The button's pictures, at rest and pressed.</summary>
    public Sprite? idle, pressed;

    public void OnPointerDown(Vector2 at) => Look(scale, pressed);
    public void OnPointerUp(Vector2 at) => Look(Vector3.One, idle);

    void Look(Vector3 size, Sprite? sprite)
    {
        Transform.LocalScale = size;
        Get<Picture>().OrNone()?.Sprite = sprite;
    }
}

/// <summary>A button whose picture moves, and which changes its size from a press until the pointer leaves.</summary>
public sealed class BuildingAnimation : Component, IPressListener, IHoverListener
{
    const float pictureTime = 0.25f;

    /// <summary>Shown in a round.</summary>
    public List<Sprite> sprites = [];

    /// <summary>Its size when pressed.</summary>
    public Vector3 scale = Vector3.One;

    /// <summary>Shows the sprites, if not the picture beside this.</summary>
    public Picture? image;

    /// <summary>Changes its size, if not this object.</summary>
    public Button? button;

    Transform Scaled => button.Alive() ? button.Transform : Transform;

    public void OnPointerDown(Vector2 at) => Scaled.LocalScale = scale;
    public void OnPointerExit() => Scaled.LocalScale = Vector3.One;
    public void OnPointerUp(Vector2 at) { }
    public void OnPointerEnter() { }

    protected override void OnFirstStep() => Run(Cycle(image.OrNone() ?? Get<Picture>()));

    IEnumerator Cycle(Picture? shown)
    {
        for (var i = 0; shown.Alive() && sprites.Count > 0; i++)
        {
            shown.Sprite = sprites[i % sprites.Count];
            yield return Wait.Seconds(pictureTime);
        }
    }
}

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
