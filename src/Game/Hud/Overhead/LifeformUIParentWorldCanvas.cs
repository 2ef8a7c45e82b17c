/// <summary>What floats over a unit.</summary>
public sealed class LifeformUIParentWorldCanvas : Component, IChecked
{
    /// <summary>Makes the bar with its health and armour.</summary>
    public DisplayLifeformStatsBar? statsBar;

    /// <summary>Shows its action points.</summary>
    public SceneObject? apCounterObject;

    public void Check(Mistakes mistakes)
    {
        if (apCounterObject.Alive() && !apCounterObject.Get<APCounter>().Alive())
            mistakes.Add(nameof(apCounterObject), "needs its APCounter on this very object");
    }

    public void EnableStatsBar(bool on) => statsBar.OrNone()?.Object.SetActive(on);
    public void EnableAPCounterBar(bool on) => apCounterObject.OrNone()?.SetActive(on);
    public void ResetApCounter(Transform? _counter) => _counter.OrNone()?.Object.Reset(Object);
    public void SetStatsBarAlpha(float _alpha) => statsBar.OrNone()?.SetAlpha(_alpha);
}

/// <summary>A piece of what floats over a unit. Without a unit above it, it stays as it was made.</summary>
public abstract class OverheadPiece : HudPiece
{
    protected Entity entity = null!;

    protected abstract void SetUp();

    protected sealed override void OnFirstStep()
    {
        if (Above<Entity>().OrNone() is not { } bearer)
            return;
        entity = bearer;
        SetUp();
    }

    /// <summary>Now, at every change of a stat, and when a saved battle has come back.</summary>
    protected void Follow(ClampedInt stat, Action redraw)
    {
        On.Change(stat, redraw);
        On.GameStart(redraw);
        redraw();
    }
}

/// <summary>Makes a unit's bar of health and armour.</summary>
public sealed class DisplayLifeformStatsBar : OverheadPiece
{
    /// <summary>The bar's template.</summary>
    public SceneObject lifeformStatsBarPrefab = null!;

    /// <summary>Where it stands.</summary>
    public Vector3 statBarOffset = new(-16, 7, 0);

    SceneObject? originalParent;

    protected override void SetUp()
    {
        originalParent = Below<LifeformUIParentWorldCanvas>().OrNone()?.Object.OrNone() ?? Object;
        lifeformStatsBarPrefab.Copy(originalParent).Transform.LocalPosition = statBarOffset;
    }

    /// <summary>Its texts stay as they are.</summary>
    public void SetAlpha(float alpha)
    {
        foreach (var picture in originalParent.OrNone()?.AllBelow<Picture>(inactive: true) ?? [])
            picture.Tint.A = alpha;
    }
}
