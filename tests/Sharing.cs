using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestFramework(typeof(Sharing))]

/// <summary>
/// The game lives in statics, so a process plays one test at a time. This one only gives the next class to whoever is free:
/// it has a <see cref="TestProcess"/> for each core.
/// </summary>
public sealed class Sharing : XunitTestFramework
{
    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) =>
        new Executor(new XunitTestAssembly(assembly, configFilePath: null));

    sealed class Executor(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
    {
        public override async ValueTask RunTestCases(IReadOnlyCollection<IXunitTestCase> testCases, IMessageSink executionMessageSink,
            ITestFrameworkExecutionOptions executionOptions, CancellationToken cancellationToken) =>
            await new Runner().Run(TestAssembly, testCases, executionMessageSink, executionOptions, cancellationToken);
    }

    sealed class Runner : XunitTestAssemblyRunner
    {
        protected override async ValueTask<Xunit.v3.RunSummary> RunTestCollections(XunitTestAssemblyRunnerContext ctxt, Exception? exception)
        {
            var classes = OrderTestCollections(ctxt).ConvertAll(one => one.Item2);
            // What somebody watches, or debugs alone, plays here.
            if (Watcher.IsAsked || classes.Count == 1)
                return await base.RunTestCollections(ctxt, exception);

            // A class with few tests plays whole games. If such a one began last, all would wait for it.
            await Parallel.ForEachAsync(classes.OrderBy(TestsPerClass), async (tests, _) =>
            {
                foreach (var test in tests.TakeWhile(_ => !ctxt.CancellationTokenSource.IsCancellationRequested))
                    await TestProcess.Play(test, ctxt.MessageBus, ctxt.CancellationTokenSource);
            });
            return new();
        }

        /// <summary>Some classes share a display, and are given away together.</summary>
        static int TestsPerClass(List<IXunitTestCase> tests) => tests.CountBy(test => test.TestClassName).Min(one => one.Value);
    }
}
