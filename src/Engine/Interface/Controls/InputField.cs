namespace Engine;

/// <summary>Takes a line of text from the player, while it is selected.</summary>
public sealed class InputField : Control, ISubmitListener
{
    /// <summary>Hears of every change of the text.</summary>
    public readonly EventList<string> OnChange = new();

    /// <summary>The player confirmed what he wrote.</summary>
    public readonly EventList<string> OnEnter = new();

    /// <summary>
    /// Asked for each character, with the text so far and the place where it would go. It answers the character to write, or
    /// '\0' to refuse.
    /// </summary>
    public Func<string, int, char, char>? Check;

    /// <summary>Shows the text.</summary>
    public Label? Label;

    /// <summary>Seen while there is no text.</summary>
    public Label? Hint;

    /// <summary>The mark where the next character goes.</summary>
    public Picture? Caret;

    /// <summary>0 for as many characters as the player likes.</summary>
    public int Limit;

    /// <summary>What stands in it at first.</summary>
    [Data] string text = "";

    int place;
    float blink;

    /// <summary>Setting it tells the listeners, whoever sets it.</summary>
    public string Text
    {
        get => text;
        set
        {
            if (text == value)
                return;
            text = value;
            place = Math.Min(place, text.Length);
            Show();
            OnChange.Raise(text);
        }
    }

    bool IsActive => Interface.Selected == Object && IsUsable;

    public override void OnSelect() => (place, blink) = (text.Length, 0);

    /// <summary>The keys belong to the game again.</summary>
    public void OnSubmit()
    {
        Interface.Select(null);
        OnEnter.Raise(text);
    }

    public override void OnPointerDown(Vector2 at)
    {
        base.OnPointerDown(at);
        if (!Label.Alive())
            return;
        var x = ShareOf(Label.Rect, at).X * Label.Rect.Size.X;
        place = Label.Layout.Letters.Count(letter => letter.At.X + letter.Advance / 2 < x);
        blink = 0;
    }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        if (Label.Alive())
            (Label.Rich, Label.Wraps) = (false, false);
    }

    protected internal override void OnStep()
    {
        base.OnStep();
        if (IsActive)
            Edit();
    }

    protected internal override void OnLateStep()
    {
        Show();
        if (!Caret.Alive())
            return;
        blink += Time.RealStep;
        Caret.enabled = IsActive && blink % 1 < 0.5f;
        if (Label.Alive())
            PlaceCaret(Caret.Rect, Label);
    }

    /// <summary>Also of a field that is switched off, as for a controller, which can't write.</summary>
    void Show()
    {
        if (Label.Alive())
            Label.Text = text;
        if (Hint.Alive())
            Hint.enabled = text.Length == 0;
    }

    /// <summary>What is longer than its box moves, so that the caret is always in it.</summary>
    void PlaceCaret(RectTransform caret, Label label)
    {
        var letters = label.Layout.Letters;
        var x = place < letters.Count ? letters[place].At.X : letters is [.., var last] ? last.At.X + last.Advance : 0;
        var shift = Math.Clamp(label.Rect.Place.X, -x, MathF.Max(label.Rect.Size.X - x, -x));
        label.Rect.Place = label.Rect.Place with { X = IsActive ? shift : 0 };
        caret.Place = caret.Place with { X = x + label.Rect.Place.X };
    }

    void Edit()
    {
        var before = (text, place);
        foreach (var character in Input.Typed)
            Write(character);
        for (var times = Input.Repeats(Key.Backspace); times > 0 && place > 0; times--)
            Remove(--place);
        for (var times = Input.Repeats(Key.Delete); times > 0 && place < text.Length; times--)
            Remove(place);
        place = Math.Clamp(place + Input.Repeats(Key.Right) - Input.Repeats(Key.Left), 0, text.Length);
        if (Input.Pressed(Key.Home))
            place = 0;
        if (Input.Pressed(Key.End))
            place = text.Length;
        if (before != (text, place))
            blink = 0;
        if (Input.Pressed(Key.Escape))
            Interface.Select(null);
    }

    void Write(char character)
    {
        if (char.IsControl(character) || Limit > 0 && text.Length >= Limit)
            return;
        if (Check is not null)
            character = Check(text, place, character);
        if (character == '\0')
            return;
        var written = text.Insert(place, character.ToString());
        place++;
        Text = written;
    }

    void Remove(int index) => Text = text.Remove(index, 1);
}
