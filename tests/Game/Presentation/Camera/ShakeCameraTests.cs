public sealed class ShakeCameraTests
{
    [Fact]
    public void Shakes_that_overlap_leave_the_camera_where_it_was_and_the_battles_luck_alone()
    {
        using var run = new CameraRun();
        var shake = ShakeCamera.Instance!;
        var rest = shake.transformToShake.LocalPosition;
        var (farthest, luck) = (0f, Chance.State);

        shake.StartPerlinShake();
        Frames(shake.duration / 2);
        Assert.InRange(farthest, 0.01f, shake.magnitude * 1.5f);
        shake.StartCrazyShake();
        shake.StartPerlinShake();
        Frames(shake.duration + 0.1f);
        Assert.Equal((rest, luck), (shake.transformToShake.LocalPosition, Chance.State));

        void Frames(float seconds)
        {
            for (var passed = 0f; passed < seconds; passed += 1 / 60f)
            {
                run.Frames(1);
                farthest = MathF.Max(farthest, Vector3.Distance(rest, shake.transformToShake.LocalPosition));
            }
        }
    }
}
