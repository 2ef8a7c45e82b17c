using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework(nameof(Sharing), "Tests")]

/// <summary>
/// The game lives in statics, so a process plays one test at a time. This one only gives the next class to whoever is free:
/// it has a <see cref="TestProcess"/> for each core.
/// </summary>
public sealed class Sharing(IMessageSink messages) : XunitTestFramework(messages)
{
    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assemblyName) =>
        new Executor(assemblyName, SourceInformationProvider, DiagnosticMessageSink);

    sealed class Executor(AssemblyName assembly, ISourceInformationProvider sources, IMessageSink messages)
        : XunitTestFrameworkExecutor(assembly, sources, messages)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> testCases, IMessageSink executionMessageSink,
            ITestFrameworkExecutionOptions executionOptions)
        {
            using var runner = new Runner(TestAssembly, testCases, DiagnosticMessageSink, executionMessageSink, executionOptions);
            await runner.RunAsync();
        }
    }

    sealed class Runner(ITestAssembly assembly, IEnumerable<IXunitTestCase> tests, IMessageSink messages, IMessageSink results,
        ITestFrameworkExecutionOptions options) : XunitTestAssemblyRunner(assembly, tests, messages, results, options)
    {
        protected override async Task<Xunit.Sdk.RunSummary> RunTestCollectionsAsync(IMessageBus messageBus,
            CancellationTokenSource cancellationTokenSource)
        {
            var classes = OrderTestCollections().ConvertAll(one => one.Item2);
            // What somebody watches, or debugs alone, plays here.
            if (Watcher.IsAsked || classes.Count == 1)
                return await base.RunTestCollectionsAsync(messageBus, cancellationTokenSource);

            // A class with few tests plays whole games. If such a one began last, all would wait for it.
            await Parallel.ForEachAsync(classes.OrderBy(TestsPerClass), async (tests, _) =>
            {
                foreach (var test in tests.TakeWhile(_ => !cancellationTokenSource.IsCancellationRequested))
                    await TestProcess.Play(test, messageBus);
            });
            return new();
        }

        /// <summary>Some classes share a display, and are given away together.</summary>
        static int TestsPerClass(List<IXunitTestCase> tests) =>
            tests.CountBy(test => test.TestMethod.TestClass.Class.Name).Min(one => one.Value);
    }
}
