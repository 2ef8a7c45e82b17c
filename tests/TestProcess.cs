using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using System.Threading.Tasks;
using Xunit.Abstractions;
using Xunit.Sdk;

/// <summary>Another process of this program, which plays tests. It ends when nobody is left to give it one.</summary>
sealed class TestProcess
{
    /// <summary>Begins each line that is meant for the other end: some libraries print there too.</summary>
    const string mark = "\u001e";

    static readonly ConcurrentStack<TestProcess> free = [];

    readonly Process process = Process.Start(new ProcessStartInfo("dotnet", [typeof(TestProcess).Assembly.Location])
        { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true })!;
    readonly Task<string> errors;

    TestProcess() => errors = process.StandardError.ReadToEndAsync();

    /// <summary>Has it played by a free one, and tells of it as if it had been played here.</summary>
    public static async Task Play(IXunitTestCase test, IMessageBus bus)
    {
        var other = free.TryPop(out var rested) ? rested : new();
        bus.QueueMessage(new TestCaseStarting(test));
        await other.process.StandardInput.WriteLineAsync(SerializationHelper.Serialize(test));
        string? line;
        while ((line = await other.process.StandardOutput.ReadLineAsync()) is not (null or mark))
            if (line.StartsWith(mark, StringComparison.Ordinal))
                Tell(JsonSerializer.Deserialize<Result>(line[mark.Length..])!);
        if (line is mark)
            free.Push(other);
        else
            Tell(new(test.DisplayName, 0, "", null, new([nameof(TestProcess)], ["It ended during this test."], [await other.errors], [-1])));
        bus.QueueMessage(new TestCaseFinished(test, 0, 0, 0, 0));

        void Tell(Result result)
        {
            var one = new XunitTest(test, result.Name);
            bus.QueueMessage(new TestStarting(one));
            bus.QueueMessage(result.MessageOf(one));
            bus.QueueMessage(new TestFinished(one, result.Seconds, result.Output));
        }
    }

    /// <summary>The other end.</summary>
    public static async Task Serve()
    {
        using var results = new Results(Console.Out);
        Console.SetOut(TextWriter.Null);
        while (Console.ReadLine() is { } line)
        {
            var (test, quiet) = (SerializationHelper.Deserialize<IXunitTestCase>(line), new NullMessageSink());
            await new XunitTestCollectionRunner(test.TestMethod.TestClass.TestCollection, [test], quiet, results,
                new DefaultTestCaseOrderer(quiet), new(), new()).RunAsync();
            results.Write("");
        }
    }

    sealed class Results(TextWriter output) : IMessageBus
    {
        public void Write(string line) => output.WriteLine($"\n{mark}{line}");

        public bool QueueMessage(IMessageSinkMessage message)
        {
            if (message is ITestResultMessage result)
                Write(JsonSerializer.Serialize(Result.Of(result)));
            return true;
        }

        public void Dispose() { }
    }

    /// <summary>What came of a test.</summary>
    sealed record Result(string Name, decimal Seconds, string Output, string? Skipped, Failure? Failure)
    {
        public static Result Of(ITestResultMessage message) => new(message.Test.DisplayName, message.ExecutionTime, message.Output,
            (message as ITestSkipped)?.Reason,
            message is ITestFailed why ? new(why.ExceptionTypes, why.Messages, why.StackTraces, why.ExceptionParentIndices) : null);

        public IMessageSinkMessage MessageOf(ITest test) =>
            Skipped is not null ? new TestSkipped(test, Skipped)
            : Failure is null ? new TestPassed(test, Seconds, Output)
            : new TestFailed(test, Seconds, Output, Failure.Types, Failure.Messages, Failure.Traces, Failure.Parents);
    }

    sealed record Failure(string?[] Types, string[] Messages, string?[] Traces, int[] Parents);
}
