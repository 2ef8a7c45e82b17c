public sealed class SpeechBubblesTests : HudTest
{
    [Fact]
    public void A_bubble_keeps_clear_of_the_notes_and_goes_when_its_speaker_leaves_the_screen()
    {
        CameraManager.Instance!.enabled = false;
        var eye = Camera.Main!.Transform;
        eye.Position = grunt.Transform.Position + new Vector3(0, 9, -7);
        eye.LookAlong(grunt.Transform.Position - eye.Position);
        grunt.uiInfo!.ShowSpeechBubble("Hiss.", Colour.White, 20);
        var bubble = grunt.uiInfo.Speech!.child;
        InfoNotificationManager.Tell("ui/battle/nothing_to_aim_at");
        run.Frames(3);
        Assert.True(bubble.Get<Canvas>()!.enabled);

        for (var steps = 0; steps < 40 && bubble.Get<Canvas>()!.enabled; steps++)
        {
            Assert.True(TopOf(bubble) <= InfoNotificationManager.Place!.Value.Low.Y + 1);
            eye.Position -= 0.3f * Vector3.UnitZ;
            run.Frames(2);
        }
        Assert.False(bubble.Get<Canvas>()!.enabled);
        Assert.True(Camera.Main.ToScreen(grunt.Transform.Position).Y > Screen.Height);
    }

    static float TopOf(SceneObject bubble)
    {
        var rect = (RectTransform)bubble.Transform;
        return Camera.Main!.ToScreen(rect.ToWorld(new(rect.Corner + rect.Size, 0))).Y;
    }
}
