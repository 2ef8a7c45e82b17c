/// <summary>Keeps the label beside it at a term's text, in the player's language and with the keys of their device.</summary>
public sealed class Localize : Component, IChecked
{
    /// <summary>Its key in <c>content/terms</c>.</summary>
    [Data] string term = "";

    public string Term
    {
        get => term.StartsWith(LocaliseUtil.pathPrefix, StringComparison.Ordinal) ? term[LocaliseUtil.pathPrefix.Length..] : term;
        set
        {
            term = value;
            Write();
        }
    }

    public void Check(Mistakes mistakes)
    {
        if (term != "" && !LocaliseUtil.HasTerm(Term))
            mistakes.Add(nameof(term), $"there is no term '{Term}'");
    }

    protected override void OnEnable()
    {
        LocaliseUtil.AddOnLocaliseEvent(Write);
        Input.WhenDeviceChanged.Add(Follow);
        Write();
    }

    protected override void OnDisable()
    {
        LocaliseUtil.RemoveOnLocaliseEvent(Write);
        Input.WhenDeviceChanged.Remove(Follow);
    }

    void Follow(Device _) => Write();

    void Write()
    {
        if (LocaliseUtil.HasTerm(Term))
            Get<Label>().OrNone()?.Text = LocaliseUtil.LabelText(Term);
    }
}

public sealed class InputLocaliseConfig
{
    /// <summary>The kind of device.</summary>
    public Device type;

    /// <summary>What the label says to a player who used it last.</summary>
    public string term = "";
}

/// <summary>Gives the label beside it another term for each kind of device.</summary>
public sealed class InputLocalise : Component
{
    /// <summary>The first that fits counts; with none the label stays as it is.</summary>
    public List<InputLocaliseConfig> inputText = [];

    protected override void OnCreate()
    {
        Input.WhenDeviceChanged.Add(OnChangedInputType);
        OnChangedInputType(Input.LastDevice);
    }

    protected override void OnDestroy() => Input.WhenDeviceChanged.Remove(OnChangedInputType);

    void OnChangedInputType(Device type)
    {
        if (inputText.Find(entry => entry.type == type) is { } entry && Get<Localize>().OrNone() is { } loc)
            loc.Term = entry.term;
    }
}
