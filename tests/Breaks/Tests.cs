/*
 * Finds and runs xunit tests within this process. Find loads the test assemblies from the
 * program's folder, and Run executes a single case and returns its failure as text. Xunit reports
 * through a message sink while it works, so both wait until Messages has seen the closing message
 * before they read what it gathered.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Reflection;
using System.Threading;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Orvex.Breaks;

/// <summary>The tests beside this program.</summary>
internal static class Tests
{
    public static IEnumerable<ITestCase> Find()
    {
        foreach (var file in Directory.GetFiles(AppContext.BaseDirectory, "Orvex.*.Tests.dll"))
        {
            var messages = new Messages();
            new XunitTestFramework(messages).GetDiscoverer(Reflector.Wrap(Assembly.LoadFrom(file))).Find(false, messages, new Options());
            messages.WaitForEnd();
            foreach (var test in messages.Tests)
            {
                yield return test;
            }
        }
    }

    /// <summary>What went wrong, or nothing.</summary>
    public static string Run(ITestCase test)
    {
        var messages = new Messages();
        new XunitTestFramework(messages).GetExecutor(test.TestMethod.TestClass.Class.ToRuntimeType().Assembly.GetName()).RunTests([test], messages, new Options());
        messages.WaitForEnd();
        // Brings the text onto one line without tabs, as TestProcess sends it in a line split at
        // tabs. An empty text means that the test passed.
        return string.Join(' ', messages.Fault.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
    }

    private sealed class Messages : IMessageSink
    {
        /// <summary>
        /// It is set once and not reset, so each search or run needs its own Messages.
        /// </summary>
        private readonly ManualResetEventSlim _end = new();

        public List<ITestCase> Tests { get; } = [];

        public string Fault { get; private set; } = "";

        public void WaitForEnd() => _end.Wait();

        public bool OnMessage(IMessageSinkMessage message)
        {
            switch (message)
            {
                case ITestCaseDiscoveryMessage found:
                    Tests.Add(found.TestCase);
                    break;
                case IFailureInformation failed:
                    Fault += string.Join(' ', failed.Messages);
                    break;
                case IDiscoveryCompleteMessage or ITestAssemblyFinished:
                    _end.Set();
                    break;
            }

            // False would ask xunit to stop.
            return true;
        }
    }

    private sealed class Options : ITestFrameworkDiscoveryOptions, ITestFrameworkExecutionOptions
    {
        /// <summary>
        /// The default, null for a nullable option, counts as not set, and xunit then takes its own
        /// value.
        /// </summary>
        public T GetValue<T>(string name) => default!;

        public void SetValue<T>(string name, T value)
        {
        }
    }
}
