using System.Text;

/// <summary>Writes and reads the tags in a tooltip's text.</summary>
public sealed class TooltipMarkup(string template)
{
    readonly StringBuilder text = new($"<template={template}>");

    public TooltipMarkup Say(string label, string words) => Append($"<tooltip={label}>{words}</tooltip>");
    public TooltipMarkup Enable(string part, bool on = true) => Append(on ? $"<enable={part}>" : "");
    public override string ToString() => $"{text}</template>";

    TooltipMarkup Append(string more)
    {
        text.Append(more);
        return this;
    }

    /// <summary>The tags with these keys, opening or closing, and the words after each. All other tags are words.</summary>
    public static IEnumerable<(RichTextTag? Tag, string Words)> Read(string text, params string[] keys)
    {
        RichTextTag? last = null;
        var start = 0;
        for (var at = text.IndexOf('<'); at >= 0 && text.IndexOf('>', at) is var end and > 0; at = text.IndexOf('<', at + 1))
            if (text[at..(end + 1)].GetRichText() is { } tag && keys.Contains(tag.key.TrimStart('/')))
            {
                yield return (last, text[start..at]);
                (last, start, at) = (tag, end + 1, end);
            }
        yield return (last, text[start..]);
    }
}

/// <summary>The one copy of a template, filled anew for every tooltip that names it.</summary>
sealed class TemplatePanel
{
    const string prefix = "tooltip:";

    readonly SceneObject panel;
    readonly List<(Label Label, string Text)> labels;
    readonly List<SceneObject> enabledParts = [];

    public TemplatePanel(SceneObject template, SceneObject parent)
    {
        panel = template.Copy(parent);
        labels = [.. panel.AllBelow<Label>(inactive: true)
            .Where(label => label.Name.StartsWith(prefix, StringComparison.Ordinal)).Select(label => (label, label.Text))];
    }

    public SceneObject Fill(string text)
    {
        enabledParts.ForEach(part => part.SetActive(false));
        enabledParts.Clear();
        var said = new Dictionary<Label, string>();
        Label? current = null;
        foreach (var (tag, words) in TooltipMarkup.Read(text, "template", "tooltip", "enable"))
        {
            if (tag?.key == "tooltip")
                current = Find(prefix + tag.value).OrNone() ?? current;
            else if (tag?.key == "enable" && panel.FindDescendant(tag.value).OrNone() is { ActiveSelf: false } part)
                enabledParts.Add(part);
            if (current.Alive())
                said[current] = said.GetValueOrDefault(current) + words;
        }
        enabledParts.ForEach(part => part.SetActive(true));
        foreach (var (label, first) in labels)
        {
            label.Text = said.GetValueOrDefault(label, first);
            // One with nothing to say takes no room.
            label.Object.SetActive(!string.IsNullOrWhiteSpace(label.Text));
        }
        panel.SetActive(true);
        return panel;
    }

    Label? Find(string name)
    {
        var label = labels.Find(entry => entry.Label.Name == name).Label;
        if (!label.Alive())
            Log.Info($"Looked for textbox named: {name} but did not find one :(");
        return label;
    }
}

/// <summary>Builds a panel for one tooltip, of boxes within boxes.</summary>
sealed class AutomaticPanel(Tooltips builder)
{
    readonly SceneObject panel = builder.panelTemplate.Copy(builder.Object);

    public SceneObject Build(string text)
    {
        // Each run of one style stands in a box of its own.
        var wrapped = $"<textbox=false>{text}</textbox>"
            .Replace("<font=", "<textbox=false><font=", StringComparison.Ordinal)
            .Replace("</font>", "</font></textbox>", StringComparison.Ordinal);
        var box = panel;
        foreach (var (tag, words) in TooltipMarkup.Read(wrapped, "textbox", "font", "pheight"))
        {
            if (tag?.key == "/textbox" && box.Parent == panel)
                break;
            box = tag?.key switch
            {
                "textbox" => AddBox(box, isPlain: tag.value == "false"),
                "/textbox" => AddBox(box.Parent!.Parent!, isPlain: false),
                _ => Style(box, tag),
            };
            if (box.Below<Label>().OrNone() is { } label)
                label.Text += words;
        }
        Tidy();
        return panel;
    }

    SceneObject AddBox(SceneObject parent, bool isPlain)
    {
        var box = builder.textBoxTemplate.Copy(parent);
        box.Below<Label>()!.Text = "";
        if (isPlain || parent == panel)
            (box.Get<Picture>()!.enabled, box.Get<Layout>()!.Padding) = (false, Vector4.Zero);
        return box;
    }

    SceneObject Style(SceneObject box, RichTextTag? tag)
    {
        foreach (var label in box.AllBelow<Label>())
            if (tag?.key is "font" or "/font" && builder.fonts.Find(font => font.fontName == tag.value) is { } style)
                (label.Bold, label.Size) = (style.bold, style.size);
            else if (tag?.key is "pheight" && int.TryParse(tag.value, out var height))
                (label.Rect.AnchorLow, label.Rect.AnchorHigh, label.Rect.Excess) = (new(0, 1), Vector2.One, new(0, height));
        return box;
    }

    void Tidy()
    {
        foreach (var label in panel.AllBelow<Label>().Where(label => label.Text.IsBlank("\r\n")))
        {
            var box = label.Object.Parent!;
            (box.Children.Count == 1 ? box : label.Object).SetActive(false);
        }
    }
}
