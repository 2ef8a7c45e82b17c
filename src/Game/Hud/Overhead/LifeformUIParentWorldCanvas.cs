/// <summary>What floats over a unit.</summary>
public sealed class LifeformUIParentWorldCanvas : Component, IChecked
{
    /// <summary>Pixels a second, when it makes room for a neighbour or comes back.</summary>
    const float speed = 300;

    /// <summary>Makes the bar with its health and armour.</summary>
    public DisplayLifeformStatsBar? statsBar;

    /// <summary>Shows its action points.</summary>
    public SceneObject? apCounterObject;

    /// <summary>Says that it would hear a noise.</summary>
    public SceneObject? noiseSign;

    /// <summary>Leads from its bar to its unit, where it had to make room; may be left out.</summary>
    public RectTransform? stem;

    Vector3 overUnit, shift;

    /// <summary>On the screen, from its own place over the unit to the unit's head.</summary>
    Vector2 stemWay;

    /// <summary>The part of the screen that it fills over its unit.</summary>
    internal Bounds Home { get; private set; }

    /// <summary>The part of the screen that its neighbours leave it.</summary>
    internal Bounds Place { get; set; }

    /// <summary>The part of the screen that its unit fills.</summary>
    internal Bounds Body { get; private set; }

    Vector3 Anchor => Object.Parent!.Transform.ToWorld(overUnit);

    public void Check(Mistakes mistakes)
    {
        if (apCounterObject.Alive() && !apCounterObject.Get<APCounter>().Alive())
            mistakes.Add(nameof(apCounterObject), "needs its APCounter on this very object");
    }

    protected override void OnFirstStep() => overUnit = Transform.LocalPosition;

    public void EnableStatsBar(bool on) => statsBar.OrNone()?.Object.SetActive(on);
    public void EnableAPCounterBar(bool on) => apCounterObject.OrNone()?.SetActive(on);
    public void EnableNoiseSign(bool on) => noiseSign.OrNone()?.SetActive(on);
    public void ResetApCounter(Transform? counter) => counter.OrNone()?.Object.Reset(Object);
    public void SetStatsBarAlpha(float alpha) => statsBar.OrNone()?.SetAlpha(alpha);

    /// <summary>False when there is nothing of it to see.</summary>
    internal bool FindPlace(Camera eye)
    {
        var at = eye.ToScreen(Anchor);
        if (!Object.Active || !IsOnScreen(at) || !Matrix4x4.Invert(Transform.Matrix, out var toSign)
            || Extent(Object, toSign) is not { } extent)
            return false;
        var scale = Transform.Scale.X / MetresToAPixel(eye, at.Z);
        Home = Place = new(at + extent.Low * scale, at + extent.High * scale);
        Body = FindBody(eye);
        stemWay = new Vector2(Body.Centre.X, Body.High.Y) - at.AsVector2();
        return true;
    }

    Bounds FindBody(Camera eye)
    {
        var (unit, feet) = (Object.Parent!, eye.ToScreen(Object.Parent!.Transform.Position));
        if (unit.Get<CapsuleCollider>().OrNone() is not { } body)
            return new(feet, feet);
        var head = eye.ToScreen(unit.Transform.Position + body.Height * Vector3.UnitY);
        var side = new Vector3(body.Radius / MetresToAPixel(eye, feet.Z), 0, 0);
        return new Bounds(feet - side, feet + side).With(head);
    }

    internal void TakePlace(Camera eye)
    {
        shift = Maths.MoveToward(shift, Place.Low - Home.Low, speed * Time.RealStep);
        var at = eye.ToScreen(Anchor);
        var pixel = MetresToAPixel(eye, at.Z);
        var place = Anchor + Vector3.Transform(shift, eye.Transform.Rotation) * pixel;
        // Moving it makes all that stands on it work out its place anew.
        if (Vector3.Distance(place, Transform.Position) <= 0.001f)
            return;
        Transform.Position = place;
        if (!stem.Alive())
            return;
        stem.Object.SetActive(shift.Length() > Home.Size.Y / 3);
        var way = (stemWay - shift.AsVector2()) * pixel / Transform.Scale.X;
        stem.Size = stem.Size with { Y = way.Length() };
        stem.LocalAngles = new(0, 0, MathF.Atan2(-way.X, way.Y) * Maths.DegreesPerRadian);
    }

    /// <summary>True also a little beside the screen, from where a sign still reaches into it.</summary>
    static bool IsOnScreen(Vector3 at)
    {
        var beside = Screen.Height / 5;
        return at.Z > 0 && at.X > -beside && at.X < Screen.Width + beside && at.Y > -beside && at.Y < Screen.Height + beside;
    }

    static float MetresToAPixel(Camera eye, float away) => eye.HeightSeen(away) / Screen.Height;

    Bounds? Extent(SceneObject piece, in Matrix4x4 toSign)
    {
        if (!piece.ActiveSelf || piece.Transform == stem)
            return null;
        Bounds? all = piece.Get<Graphic>().OrNone() is { enabled: true, Rect: var rect }
            ? new Bounds(new(rect.Corner, 0), new(rect.Corner + rect.Size, 0)).Under(rect.Matrix * toSign) : null;
        for (var i = 0; i < piece.Children.Count; i++)
            if (Extent(piece.Children[i], toSign) is { } part)
                all = all?.With(part) ?? part;
        return all;
    }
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

    /// <summary>Draws now, at every change of a stat, and when a saved battle has come back.</summary>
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

    /// <summary>Where the bar stands, seen from its object.</summary>
    public Vector3 statBarOffset = new(-16, 7, 0);

    SceneObject? originalParent;

    protected override void SetUp()
    {
        originalParent = Below<LifeformUIParentWorldCanvas>().OrNone()?.Object.OrNone() ?? Object;
        lifeformStatsBarPrefab.Copy(originalParent).Transform.LocalPosition = statBarOffset;
    }

    /// <summary>Fades the bar's pictures; its texts stay as they are.</summary>
    public void SetAlpha(float alpha)
    {
        foreach (var picture in originalParent.OrNone()?.AllBelow<Picture>(inactive: true) ?? [])
            picture.Tint.A = alpha;
    }
}
