using System.Reflection;

/// <summary>Writes the game's version to the log.</summary>
public sealed class VersionNumber : Component
{
    protected override void OnEnable() =>
        Log.Info(typeof(VersionNumber).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "");
}
