using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Xunit;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Orvex.Game.Tests.Bench.SharedTests", "Orvex.Game.Tests")]

namespace Orvex.Game.Tests.Bench;

/// <summary>
/// Lets several processes share the tests, since a client is static and there is one a process. All go through the same tests, each from
/// another place on, and whoever comes to one first runs it: so none ends long before the others. The tests marked with <see cref="Long"/> come
/// first. "./test" says where the processes meet and where this one begins; without that it runs everything.
/// </summary>
public sealed class SharedTests(IMessageSink messages) : XunitTestFramework(messages)
{
    /// <summary>The trait of a test that takes longer than half a minute.</summary>
    public const string Long = "long";

    /// <summary>A test that takes longer stands still.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(20);

    private static readonly string? s_folder = Environment.GetEnvironmentVariable("ORVEX_SHARED_TESTS");

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) => new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    private static List<IXunitTestCase> Share(List<IXunitTestCase> tests)
    {
        var begin = tests.Count * int.Parse(Environment.GetEnvironmentVariable("ORVEX_FIRST_TEST") ?? "0", CultureInfo.InvariantCulture) / 100;
        return [.. tests.Skip(begin).Concat(tests.Take(begin)).OrderByDescending(static test => test.Traits.ContainsKey(Long)).Select(static test => new SharedTest(test))];
    }

    private sealed class Executor(AssemblyName assembly, ISourceInformationProvider sources, IMessageSink messages) : XunitTestFrameworkExecutor(assembly, sources, messages)
    {
        protected override void RunTestCases(IEnumerable<IXunitTestCase> testCases, IMessageSink executionMessageSink, ITestFrameworkExecutionOptions executionOptions)
        {
            if (s_folder is not null)
            {
                // The other processes keep the other cores busy.
                executionOptions.SetValue<int?>("xunit.execution.MaxParallelThreads", 2);
                testCases = Share([.. testCases]);
            }

            base.RunTestCases(testCases, executionMessageSink, executionOptions);
        }
    }

    /// <summary>Runs unless another process has come to it before.</summary>
    private sealed class SharedTest(IXunitTestCase test) : IXunitTestCase
    {
        public Exception InitializationException => test.InitializationException;

        public IMethodInfo Method => test.Method;

        public int Timeout => test.Timeout;

        public string DisplayName => test.DisplayName;

        public string SkipReason => test.SkipReason;

        public ISourceInformation SourceInformation { get => test.SourceInformation; set => test.SourceInformation = value; }

        public ITestMethod TestMethod => test.TestMethod;

        public object[] TestMethodArguments => test.TestMethodArguments;

        public Dictionary<string, List<string>> Traits => test.Traits;

        public string UniqueID => test.UniqueID;

        public async Task<RunSummary> RunAsync(IMessageSink diagnosticMessageSink, IMessageBus messageBus, object[] constructorArguments,
            ExceptionAggregator aggregator, CancellationTokenSource cancellationTokenSource)
        {
            if (!IsFirst())
            {
                return new RunSummary();
            }

            // Nothing else ends a test that never returns, and this way the run tells which one it was.
            using var watch = new Timer(_ => Environment.FailFast($"{DisplayName} stands still."), null, s_patience, s_patience);
            return await test.RunAsync(diagnosticMessageSink, messageBus, constructorArguments, aggregator, cancellationTokenSource);
        }

        public void Deserialize(IXunitSerializationInfo info) => test.Deserialize(info);

        public void Serialize(IXunitSerializationInfo info) => test.Serialize(info);

        private bool IsFirst()
        {
            var mark = Path.Combine(s_folder!, UniqueID);
            try
            {
                new FileStream(mark, FileMode.CreateNew).Dispose();
                return true;
            }
            catch (IOException) when (File.Exists(mark))
            {
                return false;
            }
        }
    }
}
