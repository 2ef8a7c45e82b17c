/// <summary>Lets a morsel fly to the counter whenever biomass is eaten, one at a time.</summary>
public sealed class CollectableItemVfx : Component
{
    const float FlightSeconds = 2.5f, FadeSeconds = 0.25f;

    readonly Listening listening = new();

    /// <summary>The morsel.</summary>
    public Picture? biomassVFX;

    /// <summary>Where the morsel lands.</summary>
    public RectTransform? vfxTarget;

    /// <summary>The morsel sets out from the middle of this.</summary>
    public RectTransform? vfxContainer;

    Picture? inFlight;

    protected override void OnEnable() =>
        listening.Add(GlobalEventsManager.Instance.OnConsumeBiomassEvent, OnCollectedBiomass);

    protected override void OnDisable() => listening.End();

    public void OnCollectedBiomass(int amount)
    {
        if (inFlight.Alive() || !biomassVFX.Alive() || !vfxTarget.Alive() || !vfxContainer.Alive())
            return;
        var morsel = inFlight = biomassVFX.Object.Copy(vfxContainer.Object).Get<Picture>()!;
        morsel.Rect.Place = Vector2.Zero;
        // By its place on the screen, for the counter hangs on other anchors.
        morsel.Rect.MoveLocallyTo(vfxContainer.ToLocal(vfxTarget.Position), FlightSeconds)
            .Then(() => morsel.FadeTo(0, FadeSeconds).Then(morsel.Object.Destroy));
    }
}
