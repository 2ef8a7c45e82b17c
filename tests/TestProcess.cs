using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Threading;
using System.Threading.Tasks;
using Xunit.Runner.Common;
using Xunit.Sdk;
using Xunit.v3;

/// <summary>Another process of this program, which plays tests. It ends when nobody is left to give it one.</summary>
sealed class TestProcess
{
    /// <summary>Begins each line that is meant for the other end: some libraries print there too.</summary>
    const string mark = "\u001e";

    static readonly ConcurrentStack<TestProcess> free = [];

    readonly Process process = Process.Start(new ProcessStartInfo("dotnet", [typeof(TestProcess).Assembly.Location, "serve"])
        { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true })!;
    readonly Task<string> errors;

    TestProcess() => errors = process.StandardError.ReadToEndAsync();

    /// <summary>Has it played by a free one, and tells of it as if it had been played here.</summary>
    public static async Task Play(IXunitTestCase test, IMessageBus bus, CancellationTokenSource stop)
    {
        var other = free.TryPop(out var rested) ? rested : new();
        await other.process.StandardInput.WriteLineAsync(SerializationHelper.Instance.Serialize(test));
        var told = new List<IMessageSinkMessage>();
        string? line;
        while ((line = await other.process.StandardOutput.ReadLineAsync()) is not (null or mark))
            if (line.StartsWith(mark, StringComparison.Ordinal))
                told.Add(MessageSinkMessageDeserializer.Deserialize(line[mark.Length..], null)!);
        if (line is null)
        {
            XunitRunnerHelper.FailTestCases(bus, stop, [test], $"It ended during this test.\n{await other.errors}");
            return;
        }
        free.Push(other);
        told.ForEach(message => bus.QueueMessage(message));
    }

    /// <summary>The other end.</summary>
    public static async Task Serve()
    {
        var results = new Results(Console.Out);
        Console.SetOut(TextWriter.Null);
        TestContext.SetForInitialization(null, diagnosticMessages: false, internalDiagnosticMessages: false);
        // It remembers how the game's statics begin: a test that needs no run of the game may touch them first.
        RuntimeHelpers.RunClassConstructor(typeof(TestRun).TypeHandle);
        while (Console.ReadLine() is { } line)
        {
            var test = SerializationHelper.Instance.Deserialize<IXunitTestCase>(line)!;
            await XunitTestAssemblyRunner.Instance.Run(test.TestCollection.TestAssembly, [test], results,
                TestFrameworkOptions.ForExecution(new()), default);
            results.Write("");
        }
    }

    sealed class Results(TextWriter output) : IMessageSink
    {
        public void Write(string line) => output.WriteLine($"\n{mark}{line}");

        public bool OnMessage(IMessageSinkMessage message)
        {
            if (message is not (ITestAssemblyStarting or ITestAssemblyFinished))
                Write(message.ToJson()!);
            return true;
        }
    }
}
