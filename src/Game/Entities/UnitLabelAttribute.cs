/// <summary>Marks what names labels of units: the content check tells of one that no unit has.</summary>
public sealed class UnitLabelAttribute : NamesAttribute
{
    /// <summary>A level may give a unit labels that its template hasn't, also where a plan places it.</summary>
    static IEnumerable<string> Known =>
        Content.In("units").Concat(Content.In("scenes")).SelectMany(static address => Content.Read(address).Anywhere("Entity"))
            .SelectMany(static entity => entity.Anywhere("labels")).SelectMany(static labels => labels.Items)
            .Select(static label => label.Text());

    public override void Check(string name, Place written)
    {
        if (!Known.Contains(name, StringComparer.OrdinalIgnoreCase))
            written.Unknown("label", name, Known.Distinct());
    }
}
