/// <summary>Shows and hides controls that the lessons know.</summary>
public sealed class TutorialHUDAction : Component
{
    const float wait = 1;

    /// <summary>The controls that are shown, and those that are hidden.</summary>
    public List<TutButtonNames> selectablesToEnable = [], selectablesToDisable = [];

    /// <summary>Shows its controls after a second, whatever delay it is told.</summary>
    public void EnableSelectables(float delay) => Run(Switch(selectablesToEnable, true));

    /// <summary>Hides its controls after a second, whatever delay it is told.</summary>
    public void DisableSelectables(float delay) => Run(Switch(selectablesToDisable, false));

    static IEnumerator Switch(List<TutButtonNames> keys, bool on)
    {
        yield return Wait.Seconds(wait);
        keys.Controls().ForEach(control => control.Object.SetActive(on));
    }
}
