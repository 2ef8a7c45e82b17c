using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Engine;

public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Object;
}

/// <summary>Rays and trigger volumes among all running colliders.</summary>
public static class Physics
{
    static readonly List<Collider> stale = [];
    static readonly List<Collider> moved = [];
    static readonly HashSet<(Collider Volume, Collider Visitor)> visits = [];
    static readonly Candidates candidates = new();
    static DynamicTree tree = NewTree();

    /// <summary>
    /// Hears the layer and the box of every collider that comes or goes, and both boxes of one that moves: for whoever keeps
    /// what rays told. The second box is told at the next <see cref="Refresh"/>.
    /// </summary>
    public static readonly EventList<int, Bounds> WhenChanged = new();

    /// <summary>The nearest shape that a ray enters. It passes trigger volumes and the shape that it starts in.</summary>
    public static bool Ray(Vector3 from, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity, int mask = Layers.All)
    {
        hit = default;
        direction = Maths.Normalise(direction);
        if (direction == Vector3.Zero || mask == 0)
            return false;
        var nearest = length;
        foreach (var collider in Near(from, direction, length))
            if (Layers.Holds(mask, collider.Object.Layer) && collider is { IsTrigger: false, StopsRays: true }
                && collider.Hit(from, direction, out var normal) is var distance
                && distance <= nearest && distance < float.PositiveInfinity)
            {
                nearest = distance;
                hit = new RayHit(collider, from + direction * distance, normal, distance);
            }
        return hit.Collider is not null;
    }

    /// <summary>Every shape that a ray enters, nearest first.</summary>
    public static List<RayHit> RayAll(Vector3 from, Vector3 direction, float length = float.PositiveInfinity, int mask = Layers.All)
    {
        var hits = new List<RayHit>();
        direction = Maths.Normalise(direction);
        if (direction == Vector3.Zero)
            return hits;
        foreach (var collider in Near(from, direction, length))
            if (Layers.Holds(mask, collider.Object.Layer) && collider is { IsTrigger: false, StopsRays: true }
                && collider.Hit(from, direction, out var normal) is var distance
                && distance <= length && distance < float.PositiveInfinity)
                hits.Add(new RayHit(collider, from + direction * distance, normal, distance));
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    internal static void Add(Collider collider)
    {
        collider.Proxy = new Proxy(collider);
        tree.AddProxy(collider.Proxy);
        TellChange(collider.Proxy);
        collider.Proxy.HasMoved = true;
        moved.Add(collider);
    }

    internal static void Remove(Collider collider)
    {
        tree.RemoveProxy(collider.Proxy!);
        TellChange(collider.Proxy!);
        collider.Proxy = null;
        using var own = VisitsOf(collider);
        foreach (var visit in own.Items)
            Leave(visit);
    }

    internal static void Touch(Collider collider)
    {
        if (collider.Proxy is not { IsStale: false } proxy)
            return;
        TellChange(proxy);
        proxy.IsStale = true;
        stale.Add(collider);
        if (proxy.HasMoved)
            return;
        proxy.HasMoved = true;
        moved.Add(collider);
    }

    /// <summary>Reports who came into a volume or left it since the last frame, also when it passed through in one.</summary>
    internal static void Step()
    {
        if (moved.Count == 0)
            return;
        Refresh();
        // Handlers may move others, which are then looked at in this same walk.
        for (var i = 0; i < moved.Count; i++)
            if (moved[i] is { Proxy: { } proxy } collider)
            {
                proxy.HasMoved = false;
                Compare(collider, proxy);
                proxy.Before = proxy.Box.Center;
            }
        moved.Clear();
    }

    internal static void Reset()
    {
        tree = NewTree();
        stale.Clear();
        moved.Clear();
        visits.Clear();
        WhenChanged.Clear();
    }

    static void Compare(Collider mover, Proxy proxy)
    {
        var from = (Vector3)(proxy.Before ?? proxy.Box.Center);
        var way = (Vector3)proxy.Box.Center - from;
        candidates.Clear();
        var sink = candidates;
        tree.Query(ref sink, JBoundingBox.CreateMerged(proxy.Box, new JBoundingBox(from, from)));
        using var near = new Borrowed<Collider>(candidates);
        foreach (var other in near.Items)
            if (other.IsTrigger != mover.IsTrigger && other.Proxy is { } otherProxy
                && (!JBoundingBox.Disjoint(proxy.Box, otherProxy.Box) || !mover.IsTrigger && other.Hit(from, way, out _) <= 1))
            {
                var visit = mover.IsTrigger ? (mover, other) : (other, mover);
                if (visits.Add(visit))
                    Tell(visit, static (component, who) => component.OnTriggerEnter(who));
            }
        using var own = VisitsOf(mover);
        foreach (var visit in own.Items)
            if (visit.Volume.Proxy is not { } volume || visit.Visitor.Proxy is not { } visitor || JBoundingBox.Disjoint(volume.Box, visitor.Box))
                Leave(visit);
    }

    static Borrowed<(Collider Volume, Collider Visitor)> VisitsOf(Collider collider)
    {
        var found = new Borrowed<(Collider, Collider)>();
        foreach (var visit in visits)
            if (visit.Volume == collider || visit.Visitor == collider)
                found.Items.Add(visit);
        return found;
    }

    static void Leave((Collider, Collider) visit)
    {
        if (visits.Remove(visit))
            Tell(visit, static (component, who) => component.OnTriggerExit(who));
    }

    static void Tell((Collider Volume, Collider Visitor) visit, Action<Component, Collider> hook)
    {
        visit.Volume.Object.Tell(component => hook(component, visit.Visitor));
        visit.Visitor.Object.Tell(component => hook(component, visit.Volume));
    }

    static Candidates Near(Vector3 from, Vector3 direction, float length)
    {
        Refresh();
        candidates.Clear();
        var sink = candidates;
        // The box around a short ray holds fewer shapes than the endless ray does.
        if (length < 20)
        {
            var to = from + direction * length;
            tree.Query(ref sink, new JBoundingBox(Vector3.Min(from, to), Vector3.Max(from, to)));
        }
        else
            tree.Query(ref sink, (JVector)from, (JVector)direction);
        return candidates;
    }

    /// <summary>Catches up with the colliders that have moved. Every ray does so by itself.</summary>
    public static void Refresh()
    {
        if (stale.Count == 0)
            return;
        foreach (var collider in stale)
            if (collider.Proxy is { IsStale: true } proxy)
            {
                proxy.Place();
                tree.Update(proxy);
                TellChange(proxy);
            }
        stale.Clear();
    }

    static void TellChange(Proxy proxy) => WhenChanged.Raise(proxy.Collider.Object.Layer, new(proxy.Box.Min, proxy.Box.Max));

    static DynamicTree NewTree() => new(static (_, _) => false);

    /// <summary>A collider's box in the tree.</summary>
    internal sealed class Proxy : IDynamicTreeProxy
    {
        public readonly Collider Collider;

        public Proxy(Collider collider)
        {
            Collider = collider;
            Place();
        }

        public JBoundingBox Box;
        public bool IsStale;

        /// <summary>The collider has moved since the last frame.</summary>
        public bool HasMoved;

        /// <summary>The centre of the collider's box in the last frame, when it has moved since.</summary>
        public JVector? Before;

        public int NodePtr { get; set; } = -1;
        public int SetIndex { get; set; } = -1;
        public JVector Velocity => default;
        public JBoundingBox WorldBoundingBox => Box;

        public void Place()
        {
            var (low, high) = Collider.WorldBox();
            Box = new JBoundingBox(low, high);
            IsStale = false;
        }
    }

    sealed class Candidates : List<Collider>, ISink<IDynamicTreeProxy>
    {
        public void Add(in IDynamicTreeProxy item) => Add(((Proxy)item).Collider);
    }
}
