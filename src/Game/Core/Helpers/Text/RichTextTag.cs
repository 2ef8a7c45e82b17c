namespace Tarnwick;

/// <summary>A tag such as &lt;tooltip=name&gt;, as it stood at the head of a text.</summary>
public sealed record RichTextTag(string full, string key, string value = "")
{
    /// <summary>How many characters to skip to come to the text behind the tag.</summary>
    public int length => full.Length;
}
