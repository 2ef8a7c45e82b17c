using System.Diagnostics;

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
