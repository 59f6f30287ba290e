using System;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Orvex.LocalServer;

/// <summary>
/// The game's program, started a second time as its server. It ends with the process that started it, however that ends. One that ends by
/// itself is started again: its port and its players are in its folder, so the game goes on where it was.
/// </summary>
public sealed class ServerProcess : IDisposable
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_betweenTries = TimeSpan.FromSeconds(2);

    /// <summary>Somebody waits for the next picture.</summary>
    private static readonly TimeSpan s_patienceForCount = TimeSpan.FromMilliseconds(100);

    private readonly Lock _gate = new();
    private readonly ProcessStartInfo _start;
    private readonly string _dataFolder;
    private Process? _process;
    private bool _isWanted = true;
    private Task<string?>? _count;

    private ServerProcess(string dataFolder, string contentFolder, bool tellsStory)
    {
        _dataFolder = dataFolder;
        _start = new ProcessStartInfo(
            Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Orvex.exe" : "Orvex"),
            ["server", "--data", dataFolder, "--content", contentFolder, ServerProgram.WithParent, .. tellsStory ? Array.Empty<string>() : [ServerProgram.WithoutStory]])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardOutputEncoding = Encoding.UTF8,
            StandardErrorEncoding = Encoding.UTF8,
        };
        Address = Launch();
        // The game knows no other address.
        _start.ArgumentList.Add(ServerProgram.OnSamePort);
    }

    public ServerAddress Address { get; }

    /// <inheritdoc cref="LocalServerHost.News"/>
    public string? News { get; private set; }

    /// <summary>Is told what the players should know of a server that had to be started again. On any thread.</summary>
    public Action<string>? TellNews { get; set; }

    public int Id => _process!.Id;

    /// <summary>Returns when the server answers; throws with its words when it can't.</summary>
    /// <param name="contentFolder">Null for what ships with the game.</param>
    /// <param name="tellsStory"><inheritdoc cref="LocalServerOptions.TellsStory" path="/summary"/></param>
    public static ServerProcess Start(string dataFolder, string? contentFolder = null, bool tellsStory = true) =>
        new(dataFolder, contentFolder ?? LocalServerOptions.ShippedContent, tellsStory);

    /// <summary>How many are in the game now. 0 when it doesn't say so at once.</summary>
    public int CountPlayers()
    {
        // A server that is being started has no players yet, and no picture waits for it.
        if (!_gate.TryEnter())
        {
            return 0;
        }

        try
        {
            if (_process is not { HasExited: false } running)
            {
                return 0;
            }

            if (_count == null)
            {
                running.StandardInput.WriteLine();
                running.StandardInput.Flush();
                _count = running.StandardOutput.ReadLineAsync();
            }

            if (!_count.Wait(s_patienceForCount))
            {
                return 0;
            }

            var line = _count.Result;
            _count = null;
            return int.TryParse(line, CultureInfo.InvariantCulture, out var players) ? players : 0;
        }
        catch (Exception exception) when (exception is IOException or AggregateException)
        {
            // The server has just ended.
            return 0;
        }
        finally
        {
            _gate.Exit();
        }
    }

    /// <summary>Ends it for good and without a word.</summary>
    public void Kill() => End(static process => process.Kill());

    public void Dispose() => End(static process =>
    {
        process.StandardInput.Close();
        if (!process.WaitForExit(s_patience))
        {
            process.Kill();
        }
    });

    private ServerAddress Launch()
    {
        var process = Begin();
        var line = process.StandardOutput.ReadLine();
        News = null;
        if (line?.StartsWith(ServerProgram.Ready, StringComparison.Ordinal) == false)
        {
            (News, line) = (line, process.StandardOutput.ReadLine());
        }

        if (line != null && ServerAddress.Read(_dataFolder) is { } address)
        {
            // Nobody reads on: a full pipe would stop the server.
            process.BeginErrorReadLine();
            (_process, _count) = (process, null);
            // Elsewhere: whoever waits for the end of a process also waits for these listeners.
            process.Exited += (_, _) => Task.Run(() => Revive(process));
            process.EnableRaisingEvents = true;
            return address;
        }

        var reason = process.StandardError.ReadToEnd().Trim();
        process.Dispose();
        throw new IOException(reason.Length > 0 ? reason : "The game's own server doesn't start.");
    }

    private Process Begin()
    {
        try
        {
            return Process.Start(_start)!;
        }
        catch (Win32Exception exception)
        {
            throw new IOException($"The game's own server doesn't start: {exception.Message}", exception);
        }
    }

    private void Revive(Process ended)
    {
        while (true)
        {
            lock (_gate)
            {
                if (!_isWanted)
                {
                    return;
                }

                try
                {
                    Launch();
                    ended.Dispose();
                    if (News is { } news)
                    {
                        TellNews?.Invoke(news);
                    }

                    return;
                }
                catch (IOException)
                {
                    // What keeps it from starting, such as a full disk or another program on its port, may pass.
                }
            }

            Thread.Sleep(s_betweenTries);
        }
    }

    private void End(Action<Process> how)
    {
        lock (_gate)
        {
            _isWanted = false;
            if (_process is { HasExited: false } running)
            {
                how(running);
                running.WaitForExit();
            }

            _process?.Dispose();
            _process = null;
        }
    }
}
