using Game;

/// <summary>The panel over a hiding spot: who is in it, and how many action points that unit has.</summary>
public sealed class HidingSpotUI : Component
{
    /// <summary>Shown while somebody is inside.</summary>
    public Canvas? uiCanvas;

    /// <summary>Shows the unit's portrait.</summary>
    public Picture? entityPortraitImage;

    /// <summary>Shows the unit's action points.</summary>
    public Label? apText;

    HidingSpot hidingSpot = null!;

    public void InitUI(HidingSpot hidingSpot)
    {
        this.hidingSpot = hidingSpot;
        UpdateUI(null);
        GlobalEventsManager.Instance.onAPChanged.Add(OnAPChanged);
        GlobalEventsManager.Instance.onGameOver.Add(Leave);
    }

    protected override void OnDestroy()
    {
        GlobalEventsManager.Instance.onAPChanged.Remove(OnAPChanged);
        GlobalEventsManager.Instance.onGameOver.Remove(Leave);
    }

    /// <summary>Nobody has points to spend any more, and the spot may drive away with the unit.</summary>
    void Leave() => Object.SetActive(false);

    void OnAPChanged(int old, int now, Entity entity) => UpdateUI(entity);

    /// <summary>Shows the unit inside as it is now; one that isn't inside changes nothing here.</summary>
    public void UpdateUI(Entity? entity)
    {
        if (!uiCanvas.Alive() || !entityPortraitImage.Alive() || !apText.Alive())
            return;
        if (!entity.Alive())
        {
            if (!hidingSpot.occupier.Alive())
                uiCanvas.enabled = false;
        }
        else if (entity == hidingSpot.occupier && entity.uiInfo.Alive())
        {
            uiCanvas.enabled = true;
            entityPortraitImage.Sprite = entity.uiInfo.ProfilePicture;
            apText.Text = $"{entity.ap.data.Value} {LocaliseUtil.GetTerm("ui/general/ap")}";
        }
    }
}
