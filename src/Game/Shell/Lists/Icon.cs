/// <summary>A tile of a list: it shows one record.</summary>
public class Icon : Component
{
    public virtual object? Data
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>Its place in the list.</summary>
    public virtual int Index
    {
        get => Object.SiblingIndex;
        set => Object.SiblingIndex = value;
    }

    public virtual void Refresh() { }

    public virtual void Clear() => Data = null;
}
