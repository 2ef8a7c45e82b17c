using Tarnwick.Testing;

/// <summary>Offers its button to the click tester for as long as it is enabled.</summary>
public sealed class TestClick : Component
{
    public void Click() => Get<Button>().OrNone()?.Click();

    protected override void OnEnable() => Tester.Instance.OrNone()?.AddTestClick(this);
    protected override void OnDisable() => Scenes.First<Tester>().OrNone()?.RemoveTestClick();
}
