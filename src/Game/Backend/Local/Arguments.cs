using System.Globalization;

/// <summary>What a function of the backend was called with.</summary>
readonly struct Arguments(Dictionary<string, object>? values)
{
    public string Text(string name) => Convert.ToString(Value(name), CultureInfo.InvariantCulture) ?? "";

    public long Number(string name) => Value(name) switch
    {
        int value => value,
        long value => value,
        string text when long.TryParse(text, CultureInfo.InvariantCulture, out var value) => value,
        var other => throw new Refusal($"{name} must be a whole number, not '{other}'."),
    };

    public int Amount(string name) => Number(name) is var value and >= 0 and <= int.MaxValue
        ? (int)value
        : throw new Refusal($"{name} can't be {Number(name)}.");

    public List<string> Texts(string name) => Value(name) is IEnumerable<string> texts
        ? [.. texts]
        : throw new Refusal($"{name} must be a list of texts.");

    object Value(string name) => values?.GetValueOrDefault(name) ?? throw new Refusal($"{name} is missing.");
}
