/// <summary>Gives its object a tooltip.</summary>
public sealed class UnitTooltip : Component
{
    /// <summary>The term of the tooltip.</summary>
    public string defaultTooltip = "";

    protected override void OnFirstStep() => (Get<Tooltip>().OrNone() ?? Object.Add<Tooltip>()).tooltip = defaultTooltip;
}
