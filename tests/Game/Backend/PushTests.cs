/*
 * Plays from the first scene through the guest sign-in to the menu and checks that the device is
 * registered for push messages only when both its token and the player are known, whichever comes
 * first.
 */
using ZORV_HORDE;
using static Menus;

public sealed class PushTests
{
    const string Request = nameof(IBackendClient.AndroidDevicePushNotificationRegistration);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Messages_are_registered_once_both_the_device_and_the_player_are_known(bool isDeviceFirst)
    {
        using var run = new TestRun();
        var line = Line.To(new LocalBackend());
        Backend.Client = (IBackendClient)(object)line;
        run.Open(LoadLevel.FirstScene);
        run.Frames(5);
        if (isDeviceFirst)
            PushNotificationManager.Device.TokenReceived.Raise("token");
        run.UntilBack(() => Shows("Play as a guest"));
        Assert.DoesNotContain(Request, line.Asked);
        run.Choose("Guest");
        run.Reach(LoadLevel.MenuScene);
        if (!isDeviceFirst)
        {
            Assert.DoesNotContain(Request, line.Asked);
            PushNotificationManager.Device.TokenReceived.Raise("token");
        }
        // Single fails on a second request, too. No frame runs after a late token, so it must send
        // its request at once.
        Assert.Single(line.Asked, Request);
        run.TakeErrors();
    }
}
