namespace Engine;

/// <summary>Where a piece of content was written: what a message points at.</summary>
public readonly record struct Place(string File, int Line, int Column, Problems Problems)
{
    internal void Note(string what) => Problems.Add($"{this}: {what}");

    public override string ToString() => $"{File}:{Line}:{Column}";
}
