/// <summary>
/// The answers to a question that may cost the player something. They never open under his pointer, and neither a click nor a
/// key gives one before he can have read it: a double click on what asks would else answer, too.
/// </summary>
public sealed class Question : Component, IChecked
{
    /// <summary>Real seconds until an answer counts.</summary>
    const float readingTime = 0.5f;

    /// <summary>Pixels between the pointer and the answers above it.</summary>
    const float gap = 6;

    /// <summary>Moves out of the pointer's way, with the answers on it.</summary>
    public SceneObject panel = null!;

    Vector2 home;

    /// <summary>The player can have read the question: what he does now answers it.</summary>
    public bool TakesAnswers => Answers.Interactable;

    RectTransform Frame => (RectTransform)panel.Transform;
    CanvasGroup Answers => Get<CanvasGroup>()!;

    public void Check(Mistakes mistakes)
    {
        if (!Get<CanvasGroup>().Alive())
            mistakes.Add("needs a CanvasGroup beside it, which keeps the first clicks from the answers");
    }

    protected override void OnCreate() => home = Frame.Place;

    protected override void OnEnable()
    {
        Frame.Place = home;
        Frame.LayOut();
        var answers = (RectTransform)Transform;
        var pointer = new Vector3(Input.Pointer, 0);
        if (answers.Holds(pointer))
            Frame.Place += new Vector2(0, answers.ToLocal(pointer).Y - answers.Corner.Y + gap);
        Run(TakeAnswersLater());
    }

    IEnumerator TakeAnswersLater()
    {
        Answers.Interactable = false;
        yield return ListenLater(Answers);
        Answers.Interactable = true;
    }

    /// <summary>Keeps the second click of a double click from what has just come up under the pointer.</summary>
    public static IEnumerator ListenLater(CanvasGroup group)
    {
        group.BlocksPointer = false;
        yield return Read();
        group.BlocksPointer = true;
    }

    /// <summary>Until the player can have read what has just come up.</summary>
    public static IEnumerator Read()
    {
        for (var read = 0f; read < readingTime; read += Time.SeenStep)
            yield return null;
    }
}
