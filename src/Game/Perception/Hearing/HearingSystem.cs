/// <summary>Spreads sounds over the grid to who can hear them, and shows how far they carry.</summary>
public sealed class HearingSystem : Component
{
    /// <summary>How far a sound carries; the system's table says what each means.</summary>
    public enum SoundRangeEnum { SoundMade, Range2, Range3, Range4, Range5, Door1, Door2, Door3, NoSound }

    public enum SoundType { Standard, Investigatable }

    /// <summary>What a class of sounds means.</summary>
    public sealed class SoundRange
    {
        /// <summary>The class of sounds that the row is about.</summary>
        public SoundRangeEnum soundRangeEnum;

        /// <summary>How far such a sound carries: in tiles, through all walls.</summary>
        public float soundRange;

        /// <summary>The template of the sound's ripple on the floor.</summary>
        public SceneObject? template;
    }

    /// <summary>A row for each class.</summary>
    public List<SoundRange> soundRanges = [];

    /// <summary>How high a ripple lies above where the sound is made.</summary>
    public float heightOffset;

    /// <summary>Seconds for which a ripple keeps its colour; it fades in half as many.</summary>
    public float lifeTime = 3;

    /// <summary>The colour of a ripple's rim.</summary>
    public Colour soundMadeDefault = Colour.White;

    /// <summary>The colour of the wave that runs out to a ripple's rim.</summary>
    public Colour soundMadeTint = Colour.White;

    /// <summary>How much the wave's crest outshines its colour.</summary>
    public float overbright = 0.5f;

    /// <summary>What the speed that the ripple's material names is multiplied by.</summary>
    public float speedMultiple = 1.5f;

    /// <summary>How dense the ripple's wave is.</summary>
    public float strength = 1.5f;

    /// <summary>How many weaker waves follow the first, as the first of the numbers.</summary>
    public Vector4 tileCount;

    /// <summary>How far the wave runs across and along, in widths of the ripple, as the first two of the numbers.</summary>
    public Vector4 scaling = new(0.5f);

    /// <summary>None where nobody listens.</summary>
    public static HearingSystem? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    /// <param name="triggeringEnt">Who caused it, and doesn't hear it.</param>
    public void MakeSound(SceneObject producer, Vector3 source, Entity? triggeringEnt, SoundType soundType,
        SoundRangeEnum soundRangeEnum, Tile? sourceTile = null)
    {
        if (RowOf(soundRangeEnum) is not { } row)
        {
            Log.Error($"{producer} makes a sound of the class {soundRangeEnum}, for which {this} has no row in soundRanges.");
            return;
        }
        sourceTile = sourceTile.OrNone() ?? TileAt(source);
        if (MakeRipple(row, producer, source, sourceTile).OrNone() is { } ripple)
            Run(DisplayHearing(ripple));
        foreach (var tile in GetAffectedTiles(source, row.soundRange, sourceTile))
            tile.MakeSound(producer, sourceTile, triggeringEnt, soundType);
    }

    /// <summary>Shows how far a sound would carry; none for one that doesn't. Whoever asks destroys it.</summary>
    public SceneObject? GenerateSoundPreview(SceneObject producer, Vector3 position, SoundType soundType,
        SoundRangeEnum soundRangeEnum)
    {
        if (RowOf(soundRangeEnum) is not { } row
            || MakeRipple(row, producer, position, TileAt(position)).OrNone() is not { } preview)
            return null;
        var highlight = preview.Add<HighlightUnitsPreview>();
        (highlight.producer, highlight.range, highlight.highlightColour) = (producer, row.soundRange, new(0.5f, 0.5f, 0.5f));
        return preview;
    }

    /// <summary>Whether a sound would be heard on a tile.</summary>
    public bool Reaches(Tile tile, Vector3 source, SoundRangeEnum soundRangeEnum, Tile sourceTile) =>
        RowOf(soundRangeEnum) is { } row
        && GetAffectedTiles(source, row.soundRange, sourceTile).Exists(heard => heard.Object == tile.Object);

    /// <summary>All that a sound reaches, the nearest first: from tile to tile, through walls, but in no detour.</summary>
    public static List<TileHearing> GetAffectedTiles(Vector3 position, float range, Tile? sourceTile = null)
    {
        var centre = position with { Y = 0 };
        if ((sourceTile.OrNone() ?? TileAt(centre).OrNone()) is not { pathNode: var source })
            return [];
        source.diagonals = 0;
        Pathfinding.Instance.FindPath(source, null, static node => node.allConnections,
            (_, next) => Vector3.Distance(centre, next.Position) <= range, Pathfinding.DefaultDiagonalCost,
            Pathfinding.DefaultHeuristic);
        return Pathfinding.Instance.GetExpandedNodes().ConvertAll(static node => node.Get<TileHearing>()).Living();
    }

    static Tile? TileAt(Vector3 position) => Grid.Instance.OrNone()?.GetGridObject<Tile>(position);

    SoundRange? RowOf(SoundRangeEnum wanted) => soundRanges.Find(row => row.soundRangeEnum == wanted);

    SceneObject? MakeRipple(SoundRange row, SceneObject producer, Vector3 position, Tile? tile)
    {
        var turnedLike = producer.Get<Door>().Alive() ? producer.Transform : tile.OrNone()?.Transform;
        return row.soundRange > 0
            ? row.template.OrNone()?.Copy(position + Vector3.UnitY * heightOffset,
                turnedLike.OrNone()?.LocalRotation ?? Quaternion.Identity)
            : null;
    }

    IEnumerator DisplayHearing(SceneObject ripple)
    {
        var look = ripple.Below<Renderer>().OrNone()?.OwnMaterial ?? new();
        SetOff(look);
        yield return Wait.Seconds(lifeTime);
        for (var (elapsed, fade) = (0f, lifeTime / 2); elapsed < fade; elapsed += Time.Step)
        {
            look.Set("_Color2", soundMadeTint with { A = look.Colour.A });
            look.Colour = soundMadeDefault with { A = soundMadeDefault.A * (1 - elapsed / fade) };
            yield return null;
        }
        ripple.Destroy();
    }

    void SetOff(Material look)
    {
        var idle = look.VectorOf("_IdleData");
        look.Colour = soundMadeDefault;
        look.Set("_Color2", soundMadeTint);
        look.Set("_Overbright", overbright);
        look.Set("_IdleData", idle with { X = strength, Y = idle.Y * speedMultiple });
        look.Set("_Scaling", scaling);
        look.Set("_TileCount", tileCount);
        look.Set("_TimeDiff", (float)Time.Now + 1);
    }
}
