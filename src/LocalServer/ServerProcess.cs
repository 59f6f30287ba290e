using System;
using System.Diagnostics;
using System.IO;

namespace Orvex.LocalServer;

/// <summary>The game's program, started a second time as its server. It ends with the process that started it, however that ends.</summary>
public sealed class ServerProcess : IDisposable
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);

    private readonly Process _process;

    private ServerProcess(Process process, ServerAddress address) => (_process, Address) = (process, address);

    public ServerAddress Address { get; }

    /// <summary>Returns when the server answers; throws with its words when it can't.</summary>
    /// <param name="contentFolder">Null for what ships with the game.</param>
    public static ServerProcess Start(string dataFolder, string? contentFolder = null)
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Orvex.exe" : "Orvex");
        var process = Process.Start(new ProcessStartInfo(program, ["server", "--data", dataFolder, "--content", contentFolder ?? LocalServerOptions.ShippedContent, ServerProgram.WithParent])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        if (process.StandardOutput.ReadLine() != null && ServerAddress.Read(dataFolder) is { } address)
        {
            // Nobody reads on: a full pipe would stop the server.
            process.BeginErrorReadLine();
            return new ServerProcess(process, address);
        }

        var reason = process.StandardError.ReadToEnd().Trim();
        process.Dispose();
        throw new IOException(reason.Length > 0 ? reason : "The game's own server doesn't start.");
    }

    /// <summary>Ends it without a word, as a crash would.</summary>
    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        _process.StandardInput.Close();
        if (!_process.WaitForExit(s_patience))
        {
            Kill();
        }

        _process.Dispose();
    }
}
