using ZORV_HORDE;

/// <summary>
/// The campaign and the wave mode each have their own pieces of the screen: a battle keeps only those of its mode.
/// </summary>
public sealed class HudSets : Component, IChecked
{
    /// <summary>What only a mission shows.</summary>
    public List<SceneObject> campaign = [];

    /// <summary>What only a wave battle shows.</summary>
    public List<SceneObject> waves = [];

    public void Check(Mistakes mistakes)
    {
        foreach (var set in campaign.Concat(waves).Living().Where(set => set.ActiveSelf))
            mistakes.Add($"{set.Name} must begin with 'active: false', or it sets itself up in both modes");
    }

    protected override void OnCreate() => InitialisationManager.Instance.onManagerInitialise.Add(Choose);

    void Choose()
    {
        var (kept, dropped) = HordeManager.Instance.Alive() ? (waves, campaign) : (campaign, waves);
        dropped.ForEach(set => set.DestroyNow());
        kept.ForEach(set => set.SetActive(true));
    }
}
