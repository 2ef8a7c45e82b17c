using QUON.Utils;

namespace Tarnwick.Testing;

/// <summary>Clicks through a lesson without a player: presses whichever button offered itself last.</summary>
public sealed class Tester : Singleton<Tester>
{
    public TestClick? currentTestClick { get; private set; }

    public void AddTestClick(TestClick testClick) => currentTestClick = testClick;
    public void RemoveTestClick() => currentTestClick = null;
    public void ExecuteTestClick() => currentTestClick.OrNone()?.Click();
}
