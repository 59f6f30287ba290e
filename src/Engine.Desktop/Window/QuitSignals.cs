using System;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop;

/// <summary>Turns the system's order to end into a wish of the player, so that preferences and caches are still written.</summary>
internal sealed class QuitSignals : IDisposable
{
    private readonly PosixSignalRegistration[] handlers =
    [
        PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit),
        PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit),
        PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit),
    ];

    public void Dispose()
    {
        foreach (var handler in handlers)
        {
            handler.Dispose();
        }
    }

    private static void Quit(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Loop.Quit();
    }
}
