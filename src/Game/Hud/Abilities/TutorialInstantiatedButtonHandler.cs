/// <summary>Lets a lesson lock the bar's buttons, and wait for the click on the one that transforms a unit.</summary>
public sealed class TutorialInstantiatedButtonHandler : Component
{
    // The bar is filled meanwhile.
    const float armingDelay = 1;

    /// <summary>What the player is given for the lesson's transformation.</summary>
    public int biomassGift = 20;

    SceneObject? currentTutorialTrigger;
    EntityAbilityButton? currentEntityAbilityButton;

    static List<EntityAbilityButton> Buttons => HUD.Instance.OrNone()?.abilityBar.OrNone()?.Buttons ?? [];

    public void SetTutorialAbilityButton(string id) => Run(SetTutorialAbilityButtonRoutine(id, armingDelay));
    public void SetNextTutorialTrigger(SceneObject trigger) => currentTutorialTrigger = trigger;

    public IEnumerator SetTutorialAbilityButtonRoutine(string id, float delay)
    {
        yield return Wait.Seconds(delay);
        if (id != "EVOLVE")
            yield break;
        if (Buttons.Find(Transforms).OrNone() is not { } button)
        {
            Log.Error("The lesson asks for a transformation, but the bar has no button for one.");
            yield break;
        }
        currentEntityAbilityButton = button;
        Arm(button, true);
        button.OnClickEvent.Add(OnClickedTutorialTriggerEvent);
        BiomassManager.Instance.globalBiomass.Add(biomassGift);

        static bool Transforms(EntityAbilityButton button) =>
            button.Ability.Alive() && button.Ability.Name.Contains("Transform To", StringComparison.Ordinal);
    }

    public void EnableTutorialEntityAbilityButtons(bool status) => Buttons.ForEach(button => Enable(button, status));

    /// <summary>Unlocks the bar's button at the index if it is locked, and locks it if not.</summary>
    public void EnableTutorialEntityAbilityButtons(int index)
    {
        if (Buttons.GetSafe(index).OrNone() is { } button)
            Enable(button, !button.Button.enabled);
    }

    void OnClickedTutorialTriggerEvent()
    {
        if (currentTutorialTrigger.OrNone() is not { } trigger || currentEntityAbilityButton.OrNone() is not { } button)
            return;
        button.OnClickEvent.Remove(OnClickedTutorialTriggerEvent);
        Arm(button, false);
        currentTutorialTrigger = null;
        trigger.SetActive(true);
        trigger.Send("SetOffTrigger");
    }

    static void Arm(EntityAbilityButton button, bool on)
    {
        Enable(button, on);
        button.Button.Highlight(on);
    }

    static void Enable(EntityAbilityButton button, bool on)
    {
        button.Button.enabled = on;
        button.UpdateButton();
    }
}
