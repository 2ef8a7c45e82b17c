using ZORV_HORDE;

public sealed class PushTests
{
    const string Request = nameof(IBackendClient.AndroidDevicePushNotificationRegistration);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Messages_are_registered_once_both_the_device_and_the_player_are_known(bool isDeviceFirst)
    {
        using var run = new PlayerRun();
        _ = PushNotificationManager.Instance;
        run.Settle();
        if (isDeviceFirst)
            PushNotificationManager.Device.TokenReceived.Raise("token");
        Assert.DoesNotContain(Request, run.Line.Asked);
        run.SignedIn();
        if (!isDeviceFirst)
        {
            Assert.DoesNotContain(Request, run.Line.Asked);
            PushNotificationManager.Device.TokenReceived.Raise("token");
        }
        Assert.Single(run.Line.Asked, Request);
        run.TakeErrors();
    }
}
