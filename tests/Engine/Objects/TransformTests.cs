/// <summary>What is kept of a place is held against what plainly follows from all parents.</summary>
public sealed class TransformTests
{
    readonly Random luck = new(1);
    readonly Dictionary<Transform, (int Version, Matrix4x4 Matrix)> told = [];

    [Fact]
    public void However_a_tree_moves_and_whoever_asked_before_each_place_is_right_and_a_new_one_has_a_new_version()
    {
        using var run = new TestRun();
        List<SceneObject> all = [new("Root")];
        for (var i = 0; i < 20_000; i++)
        {
            var (one, other) = (Any(all), Any(all));
            switch (luck.Next(8))
            {
                case 0 when all.Count < 40:
                    all.Add(new($"{i}", one));
                    break;
                case 1 when !IsBelow(other, one):
                    one.SetParent(other, keepWorld: false);
                    break;
                case 2 when all.Count > 20:
                    one.BecomeRectangle();
                    break;
                case 3 when one.Transform is RectTransform rect:
                    (rect.AnchorLow, rect.Excess) = (new(luck.NextSingle() / 2), new(luck.Next(9), luck.Next(9)));
                    break;
                case 4:
                    one.Transform.LocalRotation = Maths.Yaw(luck.Next(360));
                    break;
                case 5:
                    one.Transform.LocalPosition = new(luck.Next(9), luck.Next(9), luck.Next(9));
                    break;
                default:
                    Check(one.Transform);
                    break;
            }
        }
    }

    SceneObject Any(List<SceneObject> all) => all[luck.Next(all.Count)];

    static bool IsBelow(SceneObject? one, SceneObject other) => one.Alive() && (one == other || IsBelow(one.Parent, other));

    void Check(Transform asked)
    {
        // Half of them keep only what they derived from it, and don't ask where it is.
        var version = asked.Version;
        if (luck.Next(2) == 0)
            return;
        var plain = Plain(asked);
        AssertNear(plain, asked.Matrix);
        if (told.TryGetValue(asked, out var before) && before.Version == version)
            AssertNear(before.Matrix, plain);
        told[asked] = (version, plain);
    }

    static void AssertNear(Matrix4x4 expected, Matrix4x4 actual)
    {
        for (var row = 0; row < 4; row++)
            Assert.Equal(0, Vector4.Distance(expected[row], actual[row]), 0.01);
    }

    static Matrix4x4 Plain(Transform one)
    {
        var own = Matrix4x4.CreateScale(one.LocalScale) * Matrix4x4.CreateFromQuaternion(one.LocalRotation)
            * Matrix4x4.CreateTranslation(one is RectTransform rect ? new Vector3(rect.Place, rect.LocalPosition.Z) + Anchor(rect) : one.LocalPosition);
        return one.Object.Parent.OrNone() is { } parent ? own * Plain(parent.Transform) : own;
    }

    static Vector3 Anchor(RectTransform rect) => rect.Object.Parent.OrNone()?.Transform is RectTransform above
        ? new(Size(above) * (rect.AnchorLow + (rect.AnchorHigh - rect.AnchorLow) * rect.Pivot - above.Pivot), 0)
        : Vector3.Zero;

    static Vector2 Size(RectTransform rect) =>
        (rect.Object.Parent.OrNone()?.Transform is RectTransform above ? Size(above) * (rect.AnchorHigh - rect.AnchorLow) : Vector2.Zero) + rect.Excess;
}
