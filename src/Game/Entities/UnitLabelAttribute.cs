/// <summary>Marks what names labels of units: the content check tells of one that no unit has.</summary>
public sealed class UnitLabelAttribute : NamesAttribute
{
    /// <summary>A level may give a unit labels that its template hasn't.</summary>
    static IEnumerable<string> Known =>
        Content.In("units").Concat(Content.In("scenes")).SelectMany(address => LabelsIn(Content.Read(address)));

    public override void Check(string name, Place written)
    {
        if (!Known.Contains(name, StringComparer.OrdinalIgnoreCase))
            written.Unknown("label", name, Known.Distinct());
    }

    static IEnumerable<string> LabelsIn(Node thing) =>
        Named(thing["components"]).Where(static component => component.Key == "Entity")
            .SelectMany(static entity => entity.Value.IsMap ? entity.Value.Entries : [])
            .Where(static member => member.Key == "labels").SelectMany(static labels => labels.Value.Items)
            .Select(static label => label.Text())
            .Concat(Named(thing["children"]).SelectMany(static child => LabelsIn(child.Value)));

    static IEnumerable<KeyValuePair<string, Node>> Named(Node list) =>
        list.Items.Where(static item => item.IsMap).SelectMany(static item => item.Entries);
}
