using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Tells on the screen, over everything else, what is wrong in the content or with the player's files. Made by code alone,
/// for what it reports may be broken content of the interface.
/// </summary>
public sealed class ProblemNotice : Component
{
    const int Most = 12;
    const float ReadingTime = 20;

    static readonly ConcurrentQueue<string> news = [];

    readonly List<(string Sentence, double Until)> sentences = [];
    Label text = null!;
    int told;

    /// <summary>Stays through all scenes.</summary>
    public static void Open()
    {
        var notice = new SceneObject("Problems");
        notice.Survive();
        notice.Add<ProblemNotice>();
    }

    /// <summary>A sentence for the player, which stands long enough to be read. Any thread may tell one.</summary>
    public static void Tell(string sentence)
    {
        Log.Warning(sentence);
        news.Enqueue(sentence);
    }

    internal static void Reset() => news.Clear();

    protected internal override void OnCreate()
    {
        Object.Add<Canvas>().Order = int.MaxValue;
        var strip = new SceneObject("Strip", Object);
        strip.SetActive(false);
        var back = strip.Add<Picture>();
        (back.Tint, back.CatchesPointer) = (new(0.25f, 0.02f, 0.04f, 0.92f), false);
        strip.Add<ColumnLayout>().Padding = new(24, 14, 24, 14);
        var rect = (RectTransform)strip.Transform;
        (rect.AnchorHigh, rect.Pivot, rect.FitsHeight) = (new(1, 0), Vector2.Zero, true);

        text = new SceneObject("Text", strip).Add<Label>();
        text.Rich = false;
    }

    protected internal override void OnStep()
    {
        var hasChanged = sentences.RemoveAll(static shown => shown.Until < Time.RealNow) > 0 || told != Content.Problems.Count;
        for (; news.TryDequeue(out var sentence); hasChanged = true)
            sentences.Add((sentence, Time.RealNow + ReadingTime));
        if (hasChanged)
            Show();
    }

    void Show()
    {
        told = Content.Problems.Count;
        var lines = sentences.Select(shown => shown.Sentence).Concat(Content.Problems.Take(Most));
        text.Text = string.Join('\n', told > Most ? lines.Append($"and {told - Most} more: they are in the log") : lines);
        text.Object.Parent!.SetActive(text.Text != "");
    }
}
