using System.Text.RegularExpressions;
using Game.Abilities;
using ZORV_HORDE.Data;

/// <summary>The examples of content/README.md, put into the game as a designer would.</summary>
public sealed partial class ContentGuideTests
{
    [Fact]
    public void The_examples_pass_the_check()
    {
        using var content = WithExamples();
        using var run = new TestRun();

        Content.Check();

        Assert.Empty(Content.Problems);
        Assert.Single(DesignTable.Get<List<LevelData>>("LevelData"));
    }

    [Fact]
    public void In_the_cellar_the_Grunt_heals_the_watchman_talks_and_the_stairs_win()
    {
        using var content = WithExamples();
        using var run = Raid.Begin("Level_Cellar");
        var (matriarch, grunt, watchman) = (Sneak.On(1, 0), Sneak.On(1, 1), Sneak.On(5, 1));
        var lick = grunt.abilities!.GetFirstAbilityInstance("Lick")!;
        Assert.Equal("Friends close by heal 2.", lick.Description);
        Assert.Equal(ObjectiveStatus.Revealed, Scenes.First<Objective>()!.CurrentStatus);

        matriarch.health.data.Value = 5;
        lick.OnActivate([new(grunt.Object, TargetType.User)]);
        run.Until(() => matriarch.health.data.Value == 7);
        run.UntilOrdersAreTaken();

        run.Walk(matriarch, 3, 0);
        run.Until(() => Scenes.All<SpeechBubbles>().Any(bubble => bubble.tmpText.Text.Contains("Rats again.")), seconds: 10);
        run.Until(() => !watchman.unit!.IsAnActor);

        run.Walk(matriarch, 5, 0);
        run.Until(() => Raid.State == GameState.Victory);
    }

    static TestContent WithExamples()
    {
        var examples = Example().Matches(Read("README.md"))
            .Select(block => (block.Groups["file"].Value, block.Groups["text"].Value));
        var master = Read("scenes/Master.yaml").Replace("textAssets: [", "textAssets: [dialogue/Cellar, ");
        return TestContent.Over([.. examples, ("scenes/Master", master)]);

        static string Read(string file) => File.ReadAllText(Path.Combine(Content.Folder, file));
    }

    /// <summary>A block of code whose first line is a comment that names its file.</summary>
    [GeneratedRegex(@"```\w+\s+(?:#|<!--) (?<file>[\w/]+\.(?:yaml|xml)).*\n(?<text>[^`]+)```")]
    private static partial Regex Example();
}
