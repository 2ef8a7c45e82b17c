using System.Diagnostics;

public class PublishTests
{
    [Fact]
    public void The_published_game_carries_all_its_content()
    {
        var project = Path.Combine(Content.Folder, "../src/Play");
        using var build = Process.Start(new ProcessStartInfo("dotnet", ["msbuild", project, "-p:Configuration=Release", "-p:NoBuild=true",
            "-t:ComputeResolvedFilesToPublishList", "-getItem:ResolvedFileToPublish"]) { RedirectStandardOutput = true })!;
        var published = build.StandardOutput.ReadToEnd().Replace(@"\\", "/");

        Assert.All(Content.Addresses, address => Assert.Contains($"\"content/{address}.", published));
    }
}
