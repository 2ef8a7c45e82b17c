using System.Text;

/// <summary>Lets the text of the label beside it appear word by word, in real time.</summary>
public sealed class TypeWriterEffect : Component
{
    /// <summary>False goes letter by letter.</summary>
    public bool wordByWordMode = true;

    /// <summary>Seconds after a word, and after one that ends in punctuation.</summary>
    public float wordDelay = 0.075f, punctuationDelay = 0.75f;

    /// <summary>Seconds in which a word fades in.</summary>
    public float fadeAnimDelay = 1;

    /// <summary>Every word has begun to appear.</summary>
    public readonly EventList onTextComplete = new();

    /// <summary>The words that are still pale: where each begins, and when it was released.</summary>
    readonly Queue<(int Start, double Since)> fading = [];
    readonly StringBuilder shown = new();
    string? originalText;
    Routine? typeStart;
    int released;

    public bool textComplete { get; private set; }

    Label Label => Get<Label>()!;

    public void InitializeEffectWithText(string text)
    {
        (originalText, Label.Text, textComplete) = (text, "", false);
        StartEffect();
    }

    /// <summary>Puts the text in other words, as for another device: who has read it already doesn't wait for it again.</summary>
    public void Reword(string text)
    {
        if (textComplete)
        {
            typeStart?.Stop();
            originalText = Label.Text = text;
        }
        else if (text != originalText)
            InitializeEffectWithText(text);
    }

    public void StartEffect()
    {
        if (!IsActiveAndEnabled || originalText is null)
            return;
        typeStart?.Stop();
        typeStart = Run(Reveal(originalText));
    }

    /// <summary>Shows all of the text at once.</summary>
    public void DisableEffect()
    {
        typeStart?.Stop();
        if (originalText is not null && Label.Alive())
            Label.Text = originalText;
        Complete();
    }

    protected override void OnCreate() => originalText ??= Label.Text == "" ? null : Label.Text;
    protected override void OnEnable() => StartEffect();
    protected override void OnDisable() => DisableEffect();

    IEnumerator Reveal(string text)
    {
        fading.Clear();
        (released, textComplete) = (0, false);
        var (isAfterPunctuation, due) = (false, Time.RealNow);
        while (released < text.Length)
        {
            fading.Enqueue((released, Time.RealNow));
            released = EndOfWord(text, released, ref isAfterPunctuation);
            due += isAfterPunctuation ? punctuationDelay : wordDelay;
            // A long frame releases several words: one each would make a slow machine's player wait for seconds.
            while (Time.RealNow < due)
            {
                Write(text);
                yield return null;
            }
        }
        Complete();
        // A listener may have begun the next text.
        while (textComplete && Write(text))
            yield return null;
    }

    /// <summary>Marks go with the letter after them, or with the last word; a picture counts as a letter.</summary>
    int EndOfWord(string text, int at, ref bool isAfterPunctuation)
    {
        var isOver = false;
        while (at < text.Length)
        {
            var length = text[at] == '<'
                && text.AsSpan(at + 1).IndexOfAny('<', '>') is var end and > 0 && text[at + 1 + end] == '>'
                ? end + 2
                : 1;
            var isMark = length > 1 && !text.AsSpan(at).StartsWith("<sprite");
            if (isOver && !(isMark && text[at + 1] == '/'))
                break;
            if (!isMark)
            {
                var isBlank = char.IsWhiteSpace(text[at]);
                isAfterPunctuation = isBlank ? isAfterPunctuation : text[at] is ',' or '.' or '?' or ';' or '!';
                isOver = isBlank || !wordByWordMode;
            }
            at += length;
        }
        return at;
    }

    /// <summary>Only the pale words need marks of their own. False when none is left.</summary>
    bool Write(string text)
    {
        while (fading.TryPeek(out var oldest) && Time.RealNow - oldest.Since >= fadeAnimDelay)
            fading.Dequeue();
        shown.Clear();
        var from = 0;
        foreach (var (start, since) in fading)
        {
            shown.Append(text, from, start - from).Append(shown.Length > 0 ? "</alpha>" : "");
            shown.Append($"<alpha=#{(int)((Time.RealNow - since) / fadeAnimDelay * 255):X2}>");
            from = start;
        }
        Label.Text = shown.Append(text, from, released - from).ToString();
        return fading.Count > 0;
    }

    void Complete()
    {
        textComplete = true;
        onTextComplete.Raise();
    }
}
