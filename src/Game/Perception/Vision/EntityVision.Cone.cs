using Game;
using LOS;

// What the player sees of a unit's gaze: marks on the tiles, and cones for the mask to draw.
public sealed partial class EntityVision
{
    /// <summary>Degrees. A cone is a camera, which can't take in much more: a wider view is made of several.</summary>
    const float WidestCone = 120;
    const float ConeHeight = 0.25f, LowIntensity = 0.35f, HighIntensity = 0.25f;
    const float ShortestFlicker = 0.1f, LongestFlicker = 0.3f;

    static readonly List<Tile> noTiles = [];

    /// <summary>The player sees where it looks.</summary>
    public bool showVisionCone;

    /// <summary>The tiles that bear its mark now.</summary>
    readonly List<Tile> watched = [];
    Unit.AlertState? watchedWith;
    SceneObject visionConesParent = null!;
    bool defaultConeShowState;

    /// <summary>The cones that are drawn: as many as ever were at once; the spare ones are inactive.</summary>
    public List<SceneObject> visionCones { get; } = [];

    public bool IsDistracted
    {
        get => isDistracted;
        set
        {
            isDistracted = value;
            UpdateVisionCone();
        }
    }

    public bool ShowVisionCone
    {
        get => showVisionCone && user.Alive() && user.IsAlive && user.animationConfig.OrNone() is not { IsInvisible: true }
            && !(CutsceneManager.CutscenePlaying && Cutscene.current!.hideVisionCones)
            && !CutsceneManager.Instance.KeepVisionConesHidden;
        set
        {
            showVisionCone = value;
            UpdateVisionCone();
        }
    }

    bool IsConeDrawn => ShowVisionCone && Object.Active;

    /// <summary>How the unit's gaze looks; none for what has no mind to be alarmed.</summary>
    public Unit.AlertState? Gaze => user.unit.OrNone()?.alertState switch
    {
        Unit.AlertState.Calm when isDistracted => Unit.AlertState.Suspicious,
        var state => state,
    };

    public void EnableVision(bool calcVision) => SwitchVision(true, calcVision);
    public void DisableVision(bool calcVision) => SwitchVision(false, calcVision);

    void SwitchVision(bool isOn, bool calcVision)
    {
        canSee = isOn;
        foreach (var cone in visionCones)
            cone.Get<LOSSource>().OrNone()?.enabled = isOn;
        if (calcVision)
            ForceUpdateVision();
    }

    public void UpdateVisionCone()
    {
        foreach (var cone in visionCones)
            cone.SetActive(false);
        UpdateMarks();
        if (!IsConeDrawn || VisionConeRendering.Instance.OrNone() is not { } colours)
            return;

        var walls = seeThroughLowWalls || seeThroughHighWalls ? 0 : Layers.Mask("Vision");
        if (colours.ColourOf(Gaze, isHighVision: false) is { A: > 0 } low)
            GenerateVisionConeCams(isHighVision: false, walls, low);
        if (colours.ColourOf(Gaze, isHighVision: true) is { A: > 0 } high && walls != 0)
            GenerateVisionConeCams(isHighVision: true, walls, high);
    }

    void UpdateMarks() => Watch(user.faction == Faction.Human && IsConeDrawn ? lastVisionData.allVisionTiles : noTiles);

    void Watch(List<Tile> tiles)
    {
        if (Gaze == watchedWith && tiles.SequenceEqual(watched))
            return;
        // The new ones first: a mark that stays is never switched off in between.
        foreach (var tile in tiles)
            tile.OrNone()?.tileFOW.AddWatcher(this);
        foreach (var tile in watched)
            tile.OrNone()?.tileFOW.RemoveWatcher(this);
        watched.Clear();
        watched.AddRange(tiles);
        watchedWith = Gaze;
    }

    /// <summary>Side by side they cover the whole angle.</summary>
    void GenerateVisionConeCams(bool isHighVision, int walls, Colour colour)
    {
        var count = Math.Clamp((int)MathF.Ceiling(angle.Value / WidestCone), 1, 3);
        var width = angle.Value / count;
        for (var i = 0; i < count && FreeCone().OrNone() is { } cone; i++)
        {
            if (cone.Get<LOSSource>().OrNone() is { } source && cone.Get<Camera>().OrNone() is { } camera)
            {
                cone.Name = (isHighVision ? "highVision" : "lowVision") + i;
                (camera.Far, camera.FieldOfView, camera.Mask) = (range.Value, width, walls);
                camera.Order = AlertState2CamDepth(isHighVision);
                (source.isHighVisionSource, source.MaskColor) = (isHighVision, colour);
                source.MaskIntensity = isHighVision ? HighIntensity : LowIntensity;
                cone.Transform.LocalPosition = Vector3.UnitY * ConeHeight;
                cone.Transform.LocalRotation = Maths.Yaw(width / 2 - angle.Value / 2 + width * i);
            }
            cone.SetActive(true);
        }
    }

    /// <summary>The cones of alarmed units are drawn later, over those of calmer ones.</summary>
    float AlertState2CamDepth(bool isHighVision) => (isHighVision ? -1 : -0.5f)
        + user.unit.OrNone()?.alertState switch { Unit.AlertState.Alert => 2, Unit.AlertState.Suspicious => 1, _ => 0 };

    SceneObject? FreeCone()
    {
        if (visionCones.Find(static cone => !cone.ActiveSelf).OrNone() is { } spare)
            return spare;
        if (DefaultPrefabs.Instance.OrNone()?.visionCone.OrNone()?.Copy(visionConesParent).OrNone() is not { } made)
            return null;
        made.SetActive(false);
        made.Transform.Reset();
        made.Name = "VisionCone" + visionCones.Count;
        visionCones.Add(made);
        return made;
    }

    public void FlickerVision(float flickerTime) => Run(Flicker(flickerTime));

    IEnumerator Flicker(float flickerTime)
    {
        var atStart = ShowVisionCone;
        var (isShown, countdown) = (atStart, 0f);
        for (var timer = 0f; timer < flickerTime; timer += Time.Step)
        {
            countdown -= Time.Step;
            if (countdown < 0)
                (countdown, ShowVisionCone) = (NextFlicker(), isShown = !isShown);
            yield return null;
        }
        ShowVisionCone = atStart;
    }

    static float NextFlicker() => Whim.Between(ShortestFlicker, LongestFlicker);
}
