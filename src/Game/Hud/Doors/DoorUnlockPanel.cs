/// <summary>Asks whether biomass is to open a locked door, or says that there isn't enough.</summary>
public sealed class DoorUnlockPanel : Component
{
    /// <summary>Show the question with its price, and the notice that there isn't enough.</summary>
    public Label costText = null!, povertyText = null!;

    /// <summary>Hold the question with its two buttons, and the notice that there isn't enough.</summary>
    public SceneObject unlockPrompt = null!, povertyPrompt = null!;

    /// <summary>The name of the icon that stands for biomass in the question and in the notice.</summary>
    public string tmpSpriteAtlasAlias = "biomass";

    /// <summary>Seconds until the notice goes by itself: fights are fought on doorsteps, and it mustn't hold them up.</summary>
    public float noticeTime = 3;

    (Entity Unit, Door Door, int Cost)? offer;
    Routine? notice;

    public void ShowUnlockUI(Entity entity, Door door, int biomassCost)
    {
        DisableAllPrompts();
        offer = (entity, door, biomassCost);
        Show(unlockPrompt, costText, "ui/battle/unlock_door", biomassCost);
    }

    public void ShowPovertyPromptUI(int biomassCost)
    {
        DisableAllPrompts();
        Show(povertyPrompt, povertyText, "ui/battle/unlock_short", biomassCost);
        notice = Run(EndNotice());
    }

    IEnumerator EndNotice()
    {
        yield return Wait.Seconds(noticeTime);
        DisableAllPrompts();
    }

    void Show(SceneObject prompt, Label text, string term, int cost)
    {
        text.Text = LocaliseUtil.Format(term, cost, tmpSpriteAtlasAlias);
        Object.SetActive(true);
        prompt.SetActive(true);
    }

    public void OnYesPressed()
    {
        var taken = offer;
        DisableAllPrompts();
        if (taken is not var (unit, door, cost))
            return;
        // Keys work behind the question: the biomass may have gone meanwhile.
        var biomass = BiomassManager.Instance.globalBiomass;
        if (biomass.Value < cost)
        {
            ShowPovertyPromptUI(cost);
            return;
        }
        GlobalEventsManager.Instance.onEntityAtDoor.Raise(unit, door, false);
        biomass.Subtract(cost);
        door.Unlock();
        FindInteractableObjects.Instance.DeselecAll();
    }

    public void OnNoPressed() => DisableAllPrompts();

    public void DisableAllPrompts()
    {
        offer = null;
        notice?.Stop();
        Object.SetActive(false);
        unlockPrompt.SetActive(false);
        povertyPrompt.SetActive(false);
    }
}
