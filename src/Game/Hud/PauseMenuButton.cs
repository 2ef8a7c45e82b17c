/// <summary>The button that halts the battle. A cutscene has the screen without it.</summary>
public sealed class PauseMenuButton : Component
{
    /// <summary>None where the battle can't be halted.</summary>
    public static PauseMenuButton? pmb { get; private set; }

    protected override void OnCreate() => pmb = pmb.OrNone() ?? this;

    public void UpdateVisibility() => Object.SetActive(!CutsceneManager.CutscenePlaying);
}
