using System;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop;

/// <summary>Turns the system's order to end into a wish, so that preferences and caches are still written.</summary>
internal sealed class QuitSignals : IDisposable
{
    private readonly PosixSignalRegistration[] handlers;
    private volatile bool received;

    public QuitSignals() => handlers =
    [
        PosixSignalRegistration.Create(PosixSignal.SIGTERM, Note),
        PosixSignalRegistration.Create(PosixSignal.SIGINT, Note),
        PosixSignalRegistration.Create(PosixSignal.SIGHUP, Note),
    ];

    /// <summary>True also for an order that came before the first frame.</summary>
    public bool Received => received;

    public void Dispose()
    {
        foreach (var handler in handlers)
        {
            handler.Dispose();
        }
    }

    private void Note(PosixSignalContext signal)
    {
        signal.Cancel = true;
        received = true;
    }
}
