namespace Engine;

/// <summary>What the player has seen of a place.</summary>
public enum FogShade { Clear, Darkened, Hidden }

/// <summary>Something to see in the world. The window walks those that run; so does the question who is in view.</summary>
public abstract class Renderer : Component
{
    static readonly List<Renderer> running = [];

    int place = -1;
    int boundsVersion = -1;
    Bounds local, bounds;
    Material? own;

    /// <summary>Shared with all that show the same; see <see cref="OwnMaterial"/>.</summary>
    public Material Material = Material.Standard;

    /// <summary>Multiplied with its colours; less opacity lets what is behind show through.</summary>
    public Colour Tint = Colour.White;

    /// <summary>How the fog lies on it.</summary>
    public FogShade Shade;

    /// <summary>The share of its light that is left while it is darkened.</summary>
    public float DarkenedShare = 0.5f;

    /// <summary>A line around it, thinner with less opacity; clear for none.</summary>
    public Colour Outline = Colour.Clear;

    /// <summary>Where something stands before it, its shape is dotted in the outline's colour.</summary>
    public bool OutlineShowsThrough;

    /// <summary>From 0 (whole) to 1 (gone), in flakes.</summary>
    public float Dissolve;

    /// <summary>
    /// What stands before it opens, so that the player doesn't lose it behind a wall. A flat picture shines through what stays whole.
    /// </summary>
    public bool StaysInView;

    /// <summary>A material that can be changed without changing others: a copy of the shared one, made when first asked for.</summary>
    public Material OwnMaterial => own == Material ? own : Material = own = Material.Copy();

    internal static List<Renderer> Running => running;

    /// <summary>How much of its light reaches the player through the fog.</summary>
    internal float Seen => !IsRunning || Shade == FogShade.Hidden ? 0
        : Shade == FogShade.Darkened && !Material.StaysBright ? DarkenedShare
        : 1;

    /// <summary>What the window remembers about it.</summary>
    internal object? Remembered { get; set; }

    /// <summary>In view of a camera when the last frame was drawn.</summary>
    public bool InView { get; internal set; }

    /// <summary>The box around it in its own space; none when there is nothing to see.</summary>
    private protected abstract Bounds? LocalBounds { get; }

    /// <summary>Its own space is the world's: it doesn't go where its object goes.</summary>
    private protected virtual bool IsPlacedInWorld => false;

    /// <summary>The upright box around it in the world.</summary>
    public Bounds Bounds => Shape ?? new(Transform.Position, Transform.Position);

    /// <summary>The upright box around it in the world; none when there is nothing to see.</summary>
    internal Bounds? Shape
    {
        get
        {
            if (LocalBounds is not { } now)
                return null;
            if (IsPlacedInWorld)
                return now;
            if (boundsVersion != Transform.Version || now != local)
                (boundsVersion, local, bounds) = (Transform.Version, now, now.Under(Transform.Matrix));
            return bounds;
        }
    }

    /// <summary>In which it answers <see cref="Enter"/>.</summary>
    private protected virtual Matrix4x4 OwnSpace => Transform.Matrix;

    /// <summary>Where a ray meets what is seen of it, as a share of its direction; infinity for a miss.</summary>
    private protected virtual float Enter(Vector3 from, Vector3 direction) => float.PositiveInfinity;

    /// <summary>Those that count and are drawn under a ray, nearest first, also where others hide them.</summary>
    public static List<Renderer> Under(Ray ray, float length, Func<Renderer, bool> counts)
    {
        var met = new List<(Renderer Drawn, float Distance)>();
        foreach (var renderer in running)
            if (renderer is { InView: true, Dissolve: < 0.5f } && renderer.Bounds.IsMetBy(ray) && counts(renderer)
                && Matrix4x4.Invert(renderer.OwnSpace, out var toOwn)
                && renderer.Enter(Vector3.Transform(ray.From, toOwn), Vector3.TransformNormal(ray.Direction, toOwn)) is var distance
                && distance < length)
                met.Add((renderer, distance));
        met.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return met.ConvertAll(static one => one.Drawn);
    }

    internal bool HasShape => LocalBounds is not null;

    private protected override void OnRunning(bool runs)
    {
        if (runs)
        {
            place = running.Count;
            running.Add(this);
            return;
        }
        // The last one takes the free place: a level that unloads takes thousands off.
        running[place] = running[^1];
        running[place].place = place;
        running.RemoveAt(running.Count - 1);
        if (InView)
            Views.Leave(this);
    }
}
