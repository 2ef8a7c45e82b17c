/// <summary>News between the hub's screens and those who follow them.</summary>
public static class MainMenuEventManager
{
    /// <summary>The hunt has begun anew.</summary>
    public static readonly EventList OnScavengingUpdate = new();

    /// <summary>A mail was deleted.</summary>
    public static readonly EventList OnMailRead = new();
}
