using System;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using Xunit;

namespace Orvex.Game.Tests.Bench;

/// <summary>The folders of the tests' games. Whoever still looks for one that is gone has outlived its game, and disturbs the next ones: this fails a test, and says who it was.</summary>
internal static class GameFolder
{
    private static readonly ConcurrentDictionary<string, bool> s_gone = new();
    private static readonly ConcurrentQueue<string> s_outlived = new();

    static GameFolder() => AppDomain.CurrentDomain.FirstChanceException += static (_, thrown) =>
    {
        if (thrown.Exception is DirectoryNotFoundException { Message: var text } && s_gone.Keys.Any(folder => text.Contains(folder, StringComparison.Ordinal)))
        {
            var way = Environment.StackTrace.Split('\n').Where(static line => line.Contains(".cs:line", StringComparison.Ordinal)).Skip(1).Take(20);
            s_outlived.Enqueue(text + Environment.NewLine + string.Join('\n', way));
        }
    };

    /// <param name="kind">Begins its name.</param>
    public static string Create(string kind) => Directory.CreateTempSubdirectory(kind).FullName;

    public static void Delete(string folder)
    {
        Directory.Delete(folder, recursive: true);
        foreach (var back in s_gone.Keys.Where(Directory.Exists))
        {
            s_outlived.Enqueue($"There is {string.Join(", ", Directory.GetFileSystemEntries(back, "*", SearchOption.AllDirectories))} again.");
            Directory.Delete(back, recursive: true);
        }

        s_gone[folder] = true;
        Assert.True(!s_outlived.TryDequeue(out var who), $"Something of a game before outlives it. {who}");
    }
}
