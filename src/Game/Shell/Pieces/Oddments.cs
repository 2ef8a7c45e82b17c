using System.Diagnostics;
using System.Reflection;

/// <summary>Shows a member of a set of pictures on the picture beside it.</summary>
public sealed class SpriteAtlasHandler : Component
{
    /// <summary>The set's name, and the picture's name within it.</summary>
    public string SpriteAtlas = "", spriteName = "";

    protected override void OnFirstStep() => Get<Picture>().OrNone()?.Sprite = SpriteSet.Find(SpriteAtlas, spriteName);
}

/// <summary>A button's way to a web page.</summary>
public sealed class OpenURL : Component
{
    public void OpenLink(string address)
    {
        // Handed anything else, the system would run programs too.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Warning($"'{address}' is no web page.");
            return;
        }
        var opener = OperatingSystem.IsWindows() ? "explorer" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";
        try
        {
            using var _ = Process.Start(opener, [page.AbsoluteUri]);
        }
        catch (System.ComponentModel.Win32Exception)
        {
            ProblemNotice.Tell(LocaliseUtil.Format("menus/no_browser", page.AbsoluteUri));
        }
    }
}

/// <summary>Writes the game's version to the log.</summary>
public sealed class VersionNumber : Component
{
    protected override void OnEnable() =>
        Log.Info(typeof(VersionNumber).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "");
}
