using Engine.Analyzers;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

public class AnalyzerTests
{
    const string Around = """
        using System; using System.Threading; using System.Threading.Tasks; using Engine;
        namespace Engine
        {
            public abstract class EngineObject;
            public static class Life
            {
                public static bool Alive(this object? one) => one != null;
                public static T? OrNone<T>(this T? one) where T : class => one;
            }
        }
        interface ILock;
        class Component : EngineObject { public string Name = ""; public Door? Next; }
        class Door : Component, ILock;
        class House<T> where T : Component
        {
            object? Ask(Door? door, Component part, ILock? any, string? text, T? own, Task<int> task) => CODE;
        }
        """;

    static readonly MetadataReference[] references =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(path => Path.GetFileName(path).StartsWith("System.", StringComparison.Ordinal))
            .Select(path => MetadataReference.CreateFromFile(path)),
    ];

    [Theory]
    [InlineData("door?.Name", "write door.OrNone()?.")]
    [InlineData("own?.Name", "write own.OrNone()?.")]
    [InlineData("door ?? part", "write door.OrNone() ??")]
    [InlineData("door ??= new()", "write door = door.OrNone() ??")]
    [InlineData("door == null", "write !door.Alive()")]
    [InlineData("null != door", "write door.Alive()")]
    [InlineData("door is null", "write !door.Alive()")]
    [InlineData("door is not null", "write door.Alive()")]
    [InlineData("door is { } d ? d : 0", "write door.OrNone() is")]
    [InlineData("door is Door d ? d : 0", "write door.OrNone() is")]
    [InlineData("(part as Door)?.Name", "write (part as Door).OrNone()?.")]
    [InlineData("door.OrNone()?.Next?.Name", "write .Next.OrNone()?.")]
    [InlineData("door.OrNone() is { Next: null }", "write !x.Alive()")]
    [InlineData("door switch { null => 1, _ => 2 }", "write !door.Alive()")]
    public Task A_test_for_null_that_misses_destruction_is_an_error(string code, string advice) => Finds(new LifeAnalyzer(), code, advice);

    [Theory]
    [InlineData("door.OrNone()?.Name ?? part.OrNone()?.Name")]
    [InlineData("(door.OrNone() ?? part.OrNone())?.Name")]
    [InlineData("door.OrNone()?.Next.OrNone() ?? part")]
    [InlineData("door.OrNone() is { Next: { Name: \"\" } }")]
    [InlineData("part is Door { Name: \"\" } or Door")]
    [InlineData("door is var d && d == part")]
    [InlineData("any?.ToString() ?? text")]
    [InlineData("text == null || any is null")]
    public Task What_sees_destruction_or_has_none_is_fine(string code) => Finds(new LifeAnalyzer(), code, null);

    [Theory]
    [InlineData("new Random()", "ask Chance")]
    [InlineData("Random.Shared.Next()", "ask Chance")]
    [InlineData("new Random(5)", null)]
    [InlineData("task.Result", "await it")]
    [InlineData("task.GetAwaiter().GetResult()", "await it")]
    [InlineData("task is { IsCompletedSuccessfully: true, Result: 3 }", null)]
    [InlineData("Task.Delay(TimeSpan.Zero)", "use Wait.Seconds")]
    [InlineData("text!.GetHashCode()", "no save can keep it")]
    public Task Banned_calls_name_their_reason(string code, string? reason) => Finds(new BannedCallsAnalyzer(), code, reason);

    static async Task Finds(DiagnosticAnalyzer analyzer, string code, string? message)
    {
        var compilation = CSharpCompilation.Create("Snippet", [CSharpSyntaxTree.ParseText(Around.Replace("CODE", code))], references,
            new(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
        Assert.Empty(compilation.GetDiagnostics().Where(found => found.Severity == DiagnosticSeverity.Error));
        var all = await compilation.WithAnalyzers([analyzer]).GetAnalyzerDiagnosticsAsync();
        if (message is null)
            Assert.Empty(all);
        else
            Assert.Contains(message, Assert.Single(all).GetMessage(null));
    }
}
