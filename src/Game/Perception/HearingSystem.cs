/// <summary>Spreads sounds over the grid to who can hear them.</summary>
public sealed class HearingSystem : Component
{
    /// <summary>How far a sound carries; the system's table says what each means.</summary>
    public enum SoundRangeEnum { SoundMade, Range2, Range3, Range4, Range5, Door1, Door2, Door3, NoSound }

    public enum SoundType { Standard, Investigatable }

    /// <summary>What a class of sounds means.</summary>
    public sealed class SoundRange
    {
        public SoundRangeEnum soundRangeEnum;

        /// <summary>In tiles, through all walls.</summary>
        public float soundRange;

        /// <summary>Its ripple on the floor.</summary>
        public SceneObject? template;
    }

    public List<SoundRange> soundRanges = [];

    /// <summary>Of the ripples, above where the sound is made.</summary>
    public float heightOffset = 0.015f;

    /// <summary>Seconds for which the ripple of a sound is seen.</summary>
    public float lifeTime = 0.6f;

    /// <summary>None where nobody listens.</summary>
    public static HearingSystem? Instance { get; private set; }

    protected override void OnCreate() => Instance = this;

    /// <param name="triggeringEnt">Who caused it, and doesn't hear it.</param>
    public void MakeSound(SceneObject producer, Vector3 source, Entity? triggeringEnt, SoundType soundType,
        SoundRangeEnum soundRangeEnum, Tile? sourceTile = null)
    {
        if (soundRanges.Find(row => row.soundRangeEnum == soundRangeEnum) is not { soundRange: > 0 } row)
            return;
        MakeRipple(row, producer, source).OrNone()?.DestroyAfter(lifeTime);
        var reached = GetAffectedTiles(source, row.soundRange);
        var from = sourceTile.OrNone() ?? reached.FirstOrDefault();
        foreach (var hearer in LifeformManager.Instance.AllEntities.Living())
            if (hearer != triggeringEnt && hearer.IsAlive && hearer.canHear && hearer.CurrentTiles.Exists(reached.Contains))
            {
                hearer.events.onSoundHeard.Raise(producer, from, soundType);
                GlobalEventsManager.Instance.onSoundHeard.Raise(hearer);
            }
    }

    /// <summary>Shows how far a sound would carry; none for one that doesn't. Whoever asks destroys it.</summary>
    public SceneObject? GenerateSoundPreview(SceneObject producer, Vector3 position, SoundType soundType,
        SoundRangeEnum soundRangeEnum)
    {
        if (soundRanges.Find(row => row.soundRangeEnum == soundRangeEnum) is not { soundRange: > 0 } row
            || MakeRipple(row, producer, position).OrNone() is not { } preview)
            return null;
        var highlight = preview.Add<HighlightUnitsPreview>();
        (highlight.producer, highlight.range, highlight.highlightColour) = (producer, row.soundRange, new(0.5f, 0.5f, 0.5f));
        return preview;
    }

    SceneObject? MakeRipple(SoundRange row, SceneObject producer, Vector3 position) => row.template.OrNone()?.Copy(
        position with { Y = position.Y + heightOffset },
        producer.Get<Door>().Alive() ? producer.Transform.Rotation : Quaternion.Identity);

    /// <summary>All that a sound reaches: from tile to tile, whatever stands between, but in no detour.</summary>
    public static List<Tile> GetAffectedTiles(Vector3 position, float range)
    {
        var centre = position with { Y = 0 };
        if (Grid.Instance.GetGridObject<Tile>(centre).OrNone() is not { } source)
            return [];
        source.pathNode.diagonals = 0;
        Pathfinding.Instance.FindPath(source.pathNode, null, static node => node.allConnections,
            (_, next) => Vector3.Distance(centre, next.Position) <= range, Pathfinding.DefaultDiagonalCost,
            Pathfinding.DefaultHeuristic);
        return Pathfinding.Instance.GetExpandedNodes().ConvertAll(static node => node.tile);
    }
}
