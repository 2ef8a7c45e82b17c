/// <summary>Keeps the label beside it at a term's text, in the player's language and with the keys of their device.</summary>
public sealed class Localize : Component
{
    /// <summary>Its key in <c>content/terms</c>.</summary>
    [Data, Term] string term = "";

    public string Term
    {
        get => term.StartsWith(LocaliseUtil.pathPrefix, StringComparison.Ordinal) ? term[LocaliseUtil.pathPrefix.Length..] : term;
        [param: Term]
        set
        {
            term = value;
            Write();
        }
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
