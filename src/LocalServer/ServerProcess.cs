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

    /// <summary>A server that starts has work all the time, also where a disk is slow. One that does less between two looks at it has got stuck, and won't come to its first line.</summary>
    private static readonly TimeSpan s_leastWork = TimeSpan.FromMilliseconds(50);
    private static readonly TimeSpan s_betweenLooks = TimeSpan.FromSeconds(15);

    private const int MostTries = 2;

    /// <summary>Letters of what it says against its start.</summary>
    private const int LongestReason = 4000;

    /// <summary>Somebody waits for the next picture.</summary>
    private static readonly TimeSpan s_patienceForCount = TimeSpan.FromMilliseconds(100);

    private readonly Lock _gate = new();
    private readonly ProcessStartInfo _start;
    private readonly string _dataFolder;
    private readonly TimeSpan _betweenLooks;
    private readonly CancellationTokenSource _unwanted = new();
    private readonly Action? _hasBegun;
    private Process? _process;
    private Task<string?>? _count;

    private ServerProcess(string dataFolder, string contentFolder, bool tellsStory, bool awaitsFormer, TimeSpan betweenLooks, Action? hasBegun, CancellationToken ending)
    {
        (_dataFolder, _betweenLooks, _hasBegun) = (dataFolder, betweenLooks, hasBegun);
        _start = new ProcessStartInfo(
            Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Orvex.exe" : "Orvex"),
            [
                "server", "--data", dataFolder, "--content", contentFolder, ServerProgram.WithParent, .. tellsStory ? Array.Empty<string>() : [ServerProgram.WithoutStory],
                .. awaitsFormer ? [ServerProgram.AfterFormer] : Array.Empty<string>(),
            ])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardOutputEncoding = Encoding.UTF8,
            StandardErrorEncoding = Encoding.UTF8,
        };
        using (ending.Register(_unwanted.Cancel))
        {
            Address = Launch();
        }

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
    /// <param name="awaitsFormer"><inheritdoc cref="LocalServerOptions.AwaitsFormer" path="/summary"/></param>
    /// <param name="betweenLooks">How long it may stand still while it starts; null for as long as usual.</param>
    /// <param name="hasBegun">Is told as soon as the process is there.</param>
    /// <param name="ending">Nobody needs it any more: the start is broken off.</param>
    public static ServerProcess Start(
        string dataFolder, string? contentFolder = null, bool tellsStory = true, bool awaitsFormer = false, TimeSpan? betweenLooks = null, Action? hasBegun = null, CancellationToken ending = default) =>
        new(dataFolder, contentFolder ?? LocalServerOptions.ShippedContent, tellsStory, awaitsFormer, betweenLooks ?? s_betweenLooks, hasBegun, ending);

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
        for (var tries = 1; ; tries++)
        {
            try
            {
                return TryLaunch();
            }
            catch (TimeoutException) when (tries < MostTries)
            {
                // What it got stuck on may have passed with it.
            }
            catch (TimeoutException fault)
            {
                throw new IOException("The game's own server stands still while it starts. Something may keep it from its files.", fault);
            }
        }
    }

    private ServerAddress TryLaunch()
    {
        var process = Begin();
        _hasBegun?.Invoke();
        var reason = ReadReason(process.StandardError);
        try
        {
            News = null;
            var line = Hear(process);
            while (line?.StartsWith(ServerProgram.Ready, StringComparison.Ordinal) == false)
            {
                (News, line) = (News == null ? line : $"{News}\n{line}", Hear(process));
            }

            if (line != null && ServerAddress.Read(_dataFolder) is { } address)
            {
                (_process, _count) = (process, null);
                // Elsewhere: whoever waits for the end of a process also waits for these listeners.
                process.Exited += (_, _) => Task.Run(() => Revive(process));
                process.EnableRaisingEvents = true;
                return address;
            }

            process.Kill();
            throw new IOException(reason.Wait(s_patience) && reason.Result.Length > 0 ? reason.Result : "The game's own server doesn't start.");
        }
        catch
        {
            // The next one wants its files.
            process.Kill();
            process.WaitForExit(s_patience);
            process.Dispose();
            throw;
        }
    }

    /// <summary>The next line that the server says; null when it has ended without one.</summary>
    /// <exception cref="TimeoutException">It has got stuck.</exception>
    private string? Hear(Process process)
    {
        var line = process.StandardOutput.ReadLineAsync();
        for (var before = TimeSpan.Zero; !line.Wait((int)_betweenLooks.TotalMilliseconds, _unwanted.Token);)
        {
            if (WorkOf(process) is not { } work)
            {
                // Somebody else holds the other end of the line.
                return null;
            }

            if (work - before < s_leastWork)
            {
                throw new TimeoutException();
            }

            before = work;
        }

        return line.Result;
    }

    /// <summary>How long it has used a processor; null when it has ended.</summary>
    private static TimeSpan? WorkOf(Process process)
    {
        try
        {
            return process.HasExited ? null : process.TotalProcessorTime;
        }
        catch (Exception exception) when (exception is InvalidOperationException or Win32Exception)
        {
            return null;
        }
    }

    /// <summary>Reads to the end: a full pipe would stop the server.</summary>
    private static async Task<string> ReadReason(StreamReader lines)
    {
        var reason = new StringBuilder();
        while (await lines.ReadLineAsync().ConfigureAwait(false) is { } line)
        {
            if (reason.Length < LongestReason)
            {
                reason.AppendLine(line);
            }
        }

        return reason.ToString().Trim();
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
                if (_unwanted.IsCancellationRequested)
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
                catch (OperationCanceledException)
                {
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
        // Whoever starts it again just now holds the gate.
        _unwanted.Cancel();
        lock (_gate)
        {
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
