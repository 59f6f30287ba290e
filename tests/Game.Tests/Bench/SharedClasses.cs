using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Xunit;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCaseOrderer("Orvex.Game.Tests.Bench.SharedClasses", "Orvex.Game.Tests")]

namespace Orvex.Game.Tests.Bench;

/// <summary>
/// Lets several processes share the tests, since a client is static and there is one a process. Each asks here when it comes to a class; the
/// first one that does runs it. The folder for that comes from "./test"; without it this process runs all.
/// </summary>
public sealed class SharedClasses : ITestCaseOrderer
{
    private static readonly string? s_folder = Environment.GetEnvironmentVariable("ORVEX_SHARED_TESTS");

    private static readonly HashSet<string> s_taken = [];

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> testCases) where T : ITestCase =>
        s_folder is null ? testCases : testCases.Where(test => Takes(test.TestMethod.TestClass.Class.Name)).ToList();

    private static bool Takes(string testClass)
    {
        lock (s_taken)
        {
            if (s_taken.Contains(testClass))
                return true;
            try
            {
                new FileStream(Path.Combine(s_folder!, testClass), FileMode.CreateNew).Dispose();
                return s_taken.Add(testClass);
            }
            catch (IOException)
            {
                return false;
            }
        }
    }
}
