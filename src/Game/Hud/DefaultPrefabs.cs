using Game;

/// <summary>The templates of what the battle shows over units and tiles.</summary>
public sealed class DefaultPrefabs : Component
{
    /// <summary>What floats over every unit.</summary>
    public LifeformUIParentWorldCanvas? unitWorldspaceCanvasNew;

    /// <summary>The number or word over a unit that is hit, and over one that is missed.</summary>
    public FloatyText? floatyText, dodgeText;

    /// <summary>What a unit says.</summary>
    public SpeechBubbles? speechBubble;

    /// <summary>Lies under a unit that has an order for the group attack.</summary>
    public SceneObject? groupAttackTile;

    /// <summary>Lies on the tile that a unit watches over.</summary>
    public SceneObject? overwatchTile;

    /// <summary>Floats over a hiding spot with somebody in it.</summary>
    public SceneObject? hidingUI;

    /// <summary>Below every unit: passes its sightings on to its memory.</summary>
    public SceneObject? investigateController;

    /// <summary>One cone of a unit's gaze.</summary>
    public SceneObject? visionCone;

    /// <summary>The pieces of a shown path.</summary>
    public TileEffects? TileLine;
    public TileEffects? TilePoint;
    public TileEffects? TileEndMark;
    public readonly SpriteSet lineSprites = new();
    public readonly SpriteSet pointSprites = new();

    /// <summary>How many action points the walk leaves.</summary>
    public APCounter? apCounter;

    /// <summary>What a shot would take from whoever draws it.</summary>
    public APCounter? shotMark;

    /// <summary>Marks a tile that a group attack has taken.</summary>
    public TileEffects? TileTarget;

    /// <summary>One picture for each thing that may come of the walk.</summary>
    public sealed class SpriteSet
    {
        public Sprite? normalSprite;
        public Sprite? alertSprite;
        public Sprite? suspiciousSprite;

        public Sprite? this[Unit.AlertState state] => state switch
        {
            Unit.AlertState.Alert => alertSprite,
            Unit.AlertState.Suspicious => suspiciousSprite,
            _ => normalSprite,
        };
    }

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static DefaultPrefabs Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;
}
