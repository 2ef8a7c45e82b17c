using System.Runtime.InteropServices;

/// <summary>Writes to the log what machine the game runs on.</summary>
public sealed class SystemInfoDump : Component
{
    protected override void OnCreate()
    {
        // The window opens only on a card that can do all three.
        var hasCard = Screen.GraphicsCard != "";
        Log.Info($"Device: {Environment.MachineName}");
        Log.Info($"Device model: {RuntimeInformation.RuntimeIdentifier}");
        // A device's id signs its player in, and logs are passed around.
        Log.Info("Device ID: ********");
        Log.Info($"OS: {RuntimeInformation.OSDescription}");
        Log.Info($"RAM: {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20}");
        Log.Info($"CPU: {RuntimeInformation.ProcessArchitecture}");
        Log.Info($"Processor count: {Environment.ProcessorCount}");
        Log.Info($"Graphics card: {Screen.GraphicsCard}");
        Log.Info($"Graphics API: {Screen.GraphicsApi}");
        Log.Info("Graphics card memory: unknown");
        Log.Info($"Graphics card supports NPOT: {(hasCard ? "Full" : "None")}");
        Log.Info($"Graphics card supports image effects: {hasCard}");
        Log.Info($"Graphics card support shadows: {hasCard}");
    }
}
