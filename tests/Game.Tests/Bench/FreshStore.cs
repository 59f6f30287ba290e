using System;
using System.IO;
using Orvex.LocalServer;

namespace Orvex.Game.Tests.Bench;

/// <summary>The store of a server on which nobody has played yet. To fill a new one, with all who live there, takes longer than many a test.</summary>
internal static class FreshStore
{
    private const string Name = "server.db";

    private static readonly Lazy<byte[]> s_store = new(Fill);

    public static void Lay(string folder)
    {
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, Name), s_store.Value);
    }

    private static byte[] Fill()
    {
        var folder = Directory.CreateTempSubdirectory("orvex-store-").FullName;
        try
        {
            LocalServerHost.Start(new LocalServerOptions { DataFolder = folder, Time = new SteppedTime(), Seed = 1, OutlivesPowerCuts = false }).Dispose();
            return File.ReadAllBytes(Path.Combine(folder, Name));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
