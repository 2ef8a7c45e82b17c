/// <summary>The answers to a question that may cost the player something. They never open under his pointer.</summary>
public sealed class Question : Component
{
    /// <summary>Pixels between the pointer and the answers above it.</summary>
    const float gap = 6;

    /// <summary>Moves out of the pointer's way, with the answers on it.</summary>
    public SceneObject panel = null!;

    Vector2 home;

    RectTransform Frame => (RectTransform)panel.Transform;

    protected override void OnCreate() => home = Frame.Place;

    protected override void OnEnable()
    {
        Frame.Place = home;
        Frame.LayOut();
        var answers = (RectTransform)Transform;
        var pointer = new Vector3(Input.Pointer, 0);
        if (answers.Holds(pointer))
            Frame.Place += new Vector2(0, answers.ToLocal(pointer).Y - answers.Corner.Y + gap);
    }
}
