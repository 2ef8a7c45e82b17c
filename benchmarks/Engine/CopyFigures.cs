/// <summary>The tiles of a large level.</summary>
static class CopyFigures
{
    /// <summary>
    /// A plain class, not a component, so each Part refers to a separate object that belongs to no
    /// scene object.
    /// </summary>
    public sealed class Marks
    {
        public float alpha = 0.5f;
        public Colour tint = Colour.White;
    }

    public class Part : Component
    {
        public float range = 3;
        public string label = "tile";
        public Vector3 offset;
        public SceneObject? root;
        public Part? next;
        public Marks marks = new();
        public List<Part?> links = [];
        public EventList onChange = new();
    }

    public sealed class Node : Part;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            var tile = Template();
            yield return new("copy 4,000 times 12 components on 5 objects", TimeSpan.FromMilliseconds(100),
                () =>
                {
                    // Fills rows of 64 by whole division: copy 3,999 lands at x = 31, z = 62.
                    for (var i = 0; i < 4000; i++)
                        tile.Copy(new Vector3(i % 64, 0, i / 64), Quaternion.Identity);
                },
                () => Loop.Start(seed: 1));
        }
    }

    static SceneObject Template()
    {
        var root = new SceneObject("Tile", new Transform());
        var objects = new List<SceneObject> { root };
        for (var i = 1; i < 5; i++)
        {
            var child = new SceneObject($"Part {i}", new Transform());
            child.Link(null, root);
            objects.Add(child);
        }
        // The list fixes the twelve instances; a bare query would make new ones whenever it was
        // read.
        var parts = Enumerable.Range(0, 12).Select(i => i % 2 == 0 ? new Part() : new Node()).ToList();
        // Spreads twelve parts over five objects, so the first two carry three and the others two.
        // The next fields form a ring, in which part 11 leads back to part 0, and the links cross
        // objects too.
        for (var i = 0; i < 12; i++)
        {
            objects[i % 5].Attach(parts[i]);
            parts[i].root = root;
            parts[i].next = parts[(i + 1) % 12];
            parts[i].links = [parts[0], parts[^1]];
        }
        return root;
    }
}
