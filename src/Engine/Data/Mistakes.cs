namespace Engine;

/// <summary>A component that can tell from its data alone that it won't work as its designer hopes.</summary>
public interface IChecked
{
    /// <summary>
    /// Asked by the content check, in every scene and template, once all data has landed. Nothing has been created then, and
    /// nothing runs.
    /// </summary>
    void Check(Mistakes mistakes);
}

/// <summary>Takes what a component finds wrong with itself, and adds where that was written.</summary>
public sealed class Mistakes
{
    readonly Component component;
    readonly Node written;

    internal Mistakes(Component component, Node written) => (this.component, this.written) = (component, written);

    /// <summary>Points at the component.</summary>
    public void Add(string what) => Tell(written, what);

    /// <summary>Points at one of its fields, or at the component where that was left as it is.</summary>
    public void Add(string field, string what) => Tell(written.Body.Find(field) ?? written, what);

    /// <summary>Something that it names isn't there; the nearest that is will be suggested.</summary>
    public void Unknown(string kind, string name, IEnumerable<string> valid) => written.Unknown(kind, name, valid);

    internal void Collect() => Guard.Call(this, static mistakes => ((IChecked)mistakes.component).Check(mistakes));

    // The line may stand in a template that others extend, and be wrong for only one of them.
    void Tell(Node at, string what) => at.Problem($"{component.GetType().Name} of {component.Name}: {what}");
}
