using System;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Vantro.Engine.Desktop;

namespace Vantro.Game;

/// <summary>The server that the game starts for itself, while its window opens. It ends with the game.</summary>
internal sealed class OwnServer(PlayOptions options) : IDisposable
{
    private readonly CancellationTokenSource ending = new();
    private readonly ManualResetEventSlim hasBegun = new();
    private Task<ServerProcess> process = Task.FromCanceled<ServerProcess>(new CancellationToken(true));

    /// <summary>The player has read why it doesn't start, and leaves it at that.</summary>
    public bool IsGivenUp { get; private set; }

    public void Start()
    {
        process = Task.Run(() => ServerProcess.Start(
            options.DataFolder, tellsStory: options is { Screen: null, Scene: null }, awaitsFormer: true, hasBegun: hasBegun.Set, ending: ending.Token));
        process.ContinueWith(_ => hasBegun.Set());
    }

    /// <summary>
    /// A process that begins while the window is made may keep open what a helper of the desktop is to close, and the window would wait for that as long as the server runs.
    /// </summary>
    public void AwaitProcess() => hasBegun.Wait();

    /// <summary>Returns when it answers.</summary>
    /// <param name="host">The window, which can be closed meanwhile; null for none.</param>
    /// <returns>Null when it was closed.</returns>
    public ServerProcess? Await(DesktopHost? host)
    {
        while (host?.WaitFor(process) ?? Task.WaitAny(process) == 0)
        {
            if (options.NoWindow || process.Exception?.InnerException is not IOException fault)
            {
                return process.GetAwaiter().GetResult();
            }

            // Many a reason can be mended at once, such as a full disk.
            if (DesktopHost.Ask("Orvex", fault.Message, ProgramTexts.Close, ProgramTexts.TryAgain))
            {
                IsGivenUp = true;
                throw fault;
            }

            Start();
        }

        return null;
    }

    public void Dispose()
    {
        ending.Cancel();
        process.ContinueWith(static started => started.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion).ContinueWith(static _ => { }).Wait();
        ending.Dispose();
    }
}
