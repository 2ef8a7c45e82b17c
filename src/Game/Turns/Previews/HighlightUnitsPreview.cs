/// <summary>Marks where a sound would be heard, and the humans there, as long as its preview is shown.</summary>
public sealed class HighlightUnitsPreview : Component
{
    /// <summary>A preview that the pointer only passes over marks nobody.</summary>
    const float Delay = 0.1f;

    /// <summary>One entry for each tile on which a unit was found.</summary>
    readonly List<Entity> affectedHumans = [];

    /// <summary>When it will mark them; none once it has.</summary>
    double? due;

    public SceneObject? producer { get; set; }
    public float range { get; set; }

    /// <summary>Dies of the blow that makes the noise, and hears nothing of it.</summary>
    public Entity? victim { get; set; }

    /// <summary>The noise is made to be heard: the player is told when none of those he sees would.</summary>
    public bool isForHumans { get; set; }

    public Colour highlightColour { get; set; } = Colour.White;
    public int overrideColourPriority { get; set; } = 3;

    OverrideColour AudioRangeOverrideColour => new(highlightColour, overrideColourPriority);

    protected override void OnEnable() => due = Time.Now + Delay;

    protected override void OnStep()
    {
        if (Time.Now >= due)
            StartHighlight();
    }

    void StartHighlight()
    {
        due = null;
        var tiles = HearingSystem.GetAffectedTiles(Transform.Position, range).ConvertAll(static tile => tile.Get<Tile>()!);
        TileHighlightPlayer.Instance.OrNone()?.SetNoiseArea(Object,
            [.. tiles.Where(static tile => tile.InRoom).Select(static tile => tile.pathNode)]);
        foreach (var tile in tiles)
            affectedHumans.AddRange(tile.gridObject.GetRelativeGridObjectsWithComponentInParent<Entity>(test: WouldHear));
        if (!TurnManager.IsPlayersTurn)
            return;
        if (isForHumans && affectedHumans.Count == 0)
            InfoNotificationManager.Explain("ui/battle/unheard");
        foreach (var human in affectedHumans)
            if (human.uiInfo.OrNone() is { } info)
            {
                // Not switched off: he may hear a door that opens on the way to him.
                if (human != victim)
                    info.uiParent.OrNone()?.EnableNoiseSign(true);
                info.highlight.OrNone()?.overrideColours.Add(AudioRangeOverrideColour);
                info.highlight.OrNone()?.OnHoverEnter();
            }
    }

    bool WouldHear(Entity unit) => unit.IsActiveAndEnabled && unit.faction == Faction.Human && unit.IsAlive
        && unit.Object != producer && unit.canHear && unit.IsRendererVisible;

    protected override void OnDisable()
    {
        foreach (var human in affectedHumans)
            if (human.OrNone()?.uiInfo.OrNone() is { } info)
            {
                info.uiParent.OrNone()?.EnableNoiseSign(false);
                info.highlight.OrNone()?.RemoveOverrideColour(AudioRangeOverrideColour);
                info.highlight.OrNone()?.OnHoverExit();
            }
        affectedHumans.Clear();
        TileHighlightPlayer.Instance.OrNone()?.SetNoiseArea(Object, null);
    }
}
