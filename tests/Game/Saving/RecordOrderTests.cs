using Tarnwick.Saving;

/// <summary>Players' saves name these members in this order: a rename or a lost mark would cost them their state.</summary>
public sealed class RecordOrderTests
{
    [Fact]
    public void Every_record_holds_what_saves_expect()
    {
        var differences =
            from line in File.ReadLines(Path.Combine(Content.Folder, "../tests/Game/Saving/Records.txt"))
            let name = line[..line.IndexOf(':')]
            let members = TypeInfoCache.FindType(name) is { } type ? TypeInfoCache.GetTypeInfo(type).members : null
            let actual = $"{name}: {(members is null ? "no such class" : string.Join(' ', members.Select(member => member.name)))}"
            where actual.TrimEnd() != line.TrimEnd()
            select $"expected {line}\n     got {actual}";

        Assert.True(!differences.Any(), string.Join('\n', differences));
    }
}
