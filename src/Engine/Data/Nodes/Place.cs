namespace Engine;

/// <summary>Where a piece of content was written: what a message points at.</summary>
public readonly record struct Place(string File, int Line, int Column, Problems Problems)
{
    public void Problem(string what) => Problems.Add($"{this}: {what}");

    /// <summary>A name that means nothing here, with the nearest that does: "no state 'Wlak'; nearest: Walk".</summary>
    public void Unknown(string kind, string name, IEnumerable<string> valid) =>
        Problem($"no {kind} '{name}'{Spelling.Hint(name, valid)}");

    public override string ToString() => $"{File}:{Line}:{Column}";
}
