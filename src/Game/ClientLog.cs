using System;
using System.Globalization;
using System.IO;
using Vantro.Engine;

namespace Vantro.Game;

/// <summary>Writes what the game reports into a file, and faults to the terminal too.</summary>
internal sealed class ClientLog : IDisposable
{
    private readonly object gate = new();
    private readonly StreamWriter file;

    public ClientLog(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        file = new StreamWriter(path, append: true) { AutoFlush = true };
        Engine.Log.Received += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteCrash;
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= WriteCrash;
        Engine.Log.Received -= Write;
        file.Dispose();
    }

    /// <summary>The runtime itself tells the terminal.</summary>
    private void WriteCrash(object sender, UnhandledExceptionEventArgs e)
    {
        lock (gate)
        {
            file.WriteLine($"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss} Crash of {AppInfo.Version} on {Environment.OSVersion}: {e.ExceptionObject}");
        }
    }

    private void Write(LogKind kind, string text, Exception? exception)
    {
        var time = DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);
        lock (gate)
        {
            try
            {
                file.WriteLine($"{time} {kind} {text}");
            }
            catch (IOException)
            {
                // A full disk costs lines of the log, and whoever reports something goes on.
            }
        }

        if (kind is LogKind.Error or LogKind.Exception or LogKind.Assert)
        {
            Console.Error.WriteLine(text);
        }
    }
}
