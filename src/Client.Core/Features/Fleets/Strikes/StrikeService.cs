/*
 * Turns realtime strike payloads into batched announcements. HandleStrikeData, registered as a
 * listener by Begin, parses a payload into the shared container, or queues it unparsed while a
 * system loads. Tick, held to the pace of the gate keeper, sends the queue through that same
 * handler and then fires the batch.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Hears of strikes, and announces them together a few times a second. Those that come while a system loads wait for its fleets.</summary>
public class StrikeService : GSService
{
    const float DefaultTickStep = 0.33f;
    const string AddedTarget = "strike:added";

    readonly StrikeEventsContainer _strikeEventsContainer = new();
    readonly Queue<RealtimeDataPayload> _queuedRealtimePayloads = new();

    public StrikeService(ServerContext ctx) : base(ctx) => Begin();

    SystemService SystemService => field ??= Services.GetRequiredService<SystemService>();

    public void HandleStrikeData(RealtimeDataPayload rawdata)
    {
        if (string.IsNullOrEmpty(rawdata.Data))
            return;

        if (SystemService.IsLoadingSystemData)
            _queuedRealtimePayloads.Enqueue(rawdata);
        else if (RealtimeJsonHelper.TryParseJsonData<StrikeData>(IncrementalJsonParsing, rawdata.Data, out var strike))
            _strikeEventsContainer.AddStrike(strike);
    }

    protected override void Tick()
    {
        if (!_gateKeeper.CanPass((float)Clock.UnscaledTime))
            return;

        // The loading flag is read again before each dequeue, because HandleStrikeData puts a
        // payload back while a system loads, and the loop would then never run dry.
        while (!SystemService.IsLoadingSystemData && _queuedRealtimePayloads.TryDequeue(out var payload))
        {
            if (payload.Target == AddedTarget)
                HandleStrikeData(payload);
            else
                Debug.LogErrorFormat("[Strike SERVICE] Tick - unknown realtime payload target {0}", payload.Target);
        }

        _strikeEventsContainer.FireEvents();
    }

    void Begin()
    {
        Services.GetService<RealtimeService>()?.RegisterDataByTargetListener(AddedTarget, HandleStrikeData);
        _gateKeeper.Initialize(DefaultTickStep, (float)Clock.UnscaledTime);
    }
}
