/*
 * Runs one endless routine that waits for the interval, then flushes pending events with sending
 * allowed; Start may be called again without starting a second.
 */
using System;
using System.Collections;

namespace Halvane;

/// <summary>Sends what has gathered from time to time, be it only a little.</summary>
public class AutomaticFlushService(IEngineFacade engineFacade, IBatchBuilderService batchBuilder) : IAutomaticFlushService
{
    readonly float _secondsBetween = Math.Max(AnalyticsRemoteConfig.FlushTime, 0);
    Routine? _flushing;

    public bool AllowAutoFlush { private get; set; } = true;

    public void Start() => _flushing ??= engineFacade.StartRoutine(Flush());

    IEnumerator Flush()
    {
        while (true)
        {
            yield return _secondsBetween;
            // A flush that falls due while flushing is held back is postponed, not skipped.
            while (!AllowAutoFlush)
                yield return null;
            batchBuilder.Flush(null, true);
        }
    }
}
