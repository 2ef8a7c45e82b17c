/// <summary>Whether this device has any network at all; whether the backend answers is another question.</summary>
public static class InternetConnectivity
{
    public static bool IsInternetConnected => NetworkManager.Instance.NetworkService.IsReachable;
}
