/// <summary>How long a test plays is a number in the environment: <c>BATTLES=20 ./test --filter Balance</c></summary>
static class Setting
{
    public static int Of(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out var set) ? set : usual;

    /// <summary>As many as the setting says. SEED names the first, to play one again or to share a long run out.</summary>
    public static IEnumerable<int> Seeds(string name, int usual, int first = 1) =>
        Enumerable.Range(Of("SEED", first), Of(name, usual));
}
