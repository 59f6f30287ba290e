using System;
using System.Collections.Concurrent;
using System.IO;
using System.IO.Pipes;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Vantro.Engine;

namespace Vantro.Game;

/// <summary>
/// Whoever starts the game again while it runs, or follows a link into it, wants to see this one. The later start finds it by its folder, hands over the link, and ends.
/// Only programs of the same user can reach it.
/// </summary>
internal sealed class LaterStarts : IDisposable
{
    private const PipeOptions OfThisUser = PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly;
    private const int Anybody = -1;

    private readonly ConcurrentQueue<(string Link, TaskCompletionSource Taken)> calls = new();
    private readonly CancellationTokenSource ending = new();
    private readonly string server;
    private readonly Task listening;

    /// <param name="dataFolder">Whose later starts are meant.</param>
    /// <param name="server">Where the game plays, as the player has named it; empty for its own server.</param>
    public LaterStarts(string dataFolder, string server = "")
    {
        this.server = server;
        listening = Listen(NameOf(dataFolder));
    }

    /// <param name="server">Where the game has to play; empty for anywhere.</param>
    /// <returns>False when no such game on this folder has answered.</returns>
    public static bool Call(string dataFolder, string link, TimeSpan patience, string server = "")
    {
        using var end = new CancellationTokenSource(patience);
        try
        {
            using var line = new NamedPipeClientStream(".", NameOf(dataFolder), PipeDirection.InOut, OfThisUser);
            line.Connect(0);
            if (OperatingSystem.IsWindows())
            {
                // There only the program that the player has started last may bring a window to the front, or let others do so.
                AllowSetForegroundWindow(Anybody);
            }

            return Ask(line, server, link, end.Token).GetAwaiter().GetResult();
        }
        catch (Exception e) when (e is IOException or TimeoutException or UnauthorizedAccessException or OperationCanceledException or SocketException or ArgumentException)
        {
            // The last two: somebody else has taken the name, or it is too long where the system keeps it.
            return false;
        }
    }

    /// <summary>To be called in each frame.</summary>
    /// <param name="come">Gets each link, or "" for none.</param>
    public void Take(Action<string> come)
    {
        while (calls.TryDequeue(out var call))
        {
            call.Taken.SetResult();
            come(call.Link);
        }
    }

    public void Dispose()
    {
        ending.Cancel();
        // Where no line could be opened, it has ended with a fault. A later start says then that the game runs already.
        listening.ContinueWith(static _ => { }).Wait();
        ending.Dispose();
    }

    private static async Task<bool> Ask(Stream line, string server, string link, CancellationToken end)
    {
        await line.WriteAsync(Encoding.UTF8.GetBytes($"{server}\n{link}\n"), end).ConfigureAwait(false);
        return await line.ReadAsync(new byte[1], end).ConfigureAwait(false) == 1;
    }

    /// <summary>
    /// Short, whatever the folder is called: on macOS the system adds a long path. Each user has another one: what a killed game leaves behind, only its own user can take away.
    /// </summary>
    private static string NameOf(string dataFolder) =>
        "orvex-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{Environment.UserName}/{Path.TrimEndingDirectorySeparator(dataFolder)}")))[..16];

    private async Task Listen(string name)
    {
        while (!ending.IsCancellationRequested)
        {
            using var line = new NamedPipeServerStream(name, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, OfThisUser);
            try
            {
                await line.WaitForConnectionAsync(ending.Token).ConfigureAwait(false);
                await Answer(line).ConfigureAwait(false);
            }
            catch (Exception e) when (e is IOException or OperationCanceledException)
            {
                // The other one didn't wait, or this game ends.
            }
        }
    }

    private async Task Answer(Stream line)
    {
        using var words = new StreamReader(line, leaveOpen: true);
        if (await words.ReadLineAsync(ending.Token).ConfigureAwait(false) is not { } wanted || (wanted != "" && wanted != server)
            || await words.ReadLineAsync(ending.Token).ConfigureAwait(false) is not { } link)
        {
            return;
        }

        var taken = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        calls.Enqueue((link, taken));
        // One that stands still doesn't answer. Before its first frame it is only starting.
        if (Clock.Frame > 0)
        {
            await taken.Task.WaitAsync(ending.Token).ConfigureAwait(false);
        }

        await line.WriteAsync(new byte[1], ending.Token).ConfigureAwait(false);
    }

    [DllImport("user32")]
    [DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern int AllowSetForegroundWindow(int process);
}
