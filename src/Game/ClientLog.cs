/*
 * Subscribes to the engine's log and to the runtime's unhandled exceptions for as long as it
 * lives, and writes both to one file with UTC times. Errors, exceptions and asserts are repeated
 * on the error stream.
 */
using System;
using System.Globalization;
using Orvex.LocalServer;
using Vantro.Engine;

namespace Vantro.Game;

/// <summary>Writes what the game reports into a file, and faults to the terminal too.</summary>
internal sealed class ClientLog : IDisposable
{
    private readonly LogFile file;

    public ClientLog(string path)
    {
        // Opened before subscribing, since either handler may need it at once.
        file = new LogFile(path);
        Engine.Log.Received += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteCrash;
    }

    public void Dispose()
    {
        // Both handlers go before the file closes, so that no later report is sent to a closed
        // one.
        AppDomain.CurrentDomain.UnhandledException -= WriteCrash;
        Engine.Log.Received -= Write;
        file.Dispose();
    }

    /// <summary>The runtime itself tells the terminal.</summary>
    private void WriteCrash(object sender, UnhandledExceptionEventArgs e) =>
        file.Write($"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss} Crash of {AppInfo.Version} on {Environment.OSVersion}: {e.ExceptionObject}");

    private void Write(LogKind kind, string text, Exception? exception)
    {
        file.Write($"{DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture)} {kind} {text}");
        if (kind is LogKind.Error or LogKind.Exception or LogKind.Assert)
        {
            Console.Error.WriteLine(text);
        }
    }
}
