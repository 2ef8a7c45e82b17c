using ClickTester = Tarnwick.Testing.Tester;

/// <summary>Offers its button to the click tester for as long as it is enabled.</summary>
public sealed class TestClick : Component
{
    public void Click() => Get<Button>().OrNone()?.Click();

    protected override void OnEnable() => ClickTester.Instance.OrNone()?.AddTestClick(this);
    protected override void OnDisable() => Scenes.First<ClickTester>().OrNone()?.RemoveTestClick();
}
