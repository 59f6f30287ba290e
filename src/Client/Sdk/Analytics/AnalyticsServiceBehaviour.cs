/*
 * Turns the game's start, pause, quit and network events into calls on the batch builder. Start
 * runs the register service, has the standard and device properties tracked and starts the timed
 * flush. When the network comes back, SendAll flushes at once if there is a device token;
 * otherwise a routine waits for one. Flush hands over SendPersistedBatches as the callback, so
 * older files follow once a new batch has been taken.
 */
using System.Collections;

namespace Halvane;

/// <summary>Starts the services of the package, keeps what is pending when the game goes, and sends it when there is a way again.</summary>
public class AnalyticsServiceBehaviour : AbstractServiceBehaviour
{
    const float _sendPersistentBatchesProcessTimeout = 10;

    readonly IEventService _eventService;
    readonly IBatchBuilderService _batchBuilderService;
    readonly IRegisterService _registerService;
    readonly IAutomaticFlushService _automaticFlushService;
    readonly IAnalyticsEventInternalApi _analyticsEventInternalApi;
    readonly DeviceTokenProvider _deviceTokenProvider;
    readonly IEventBatchRepository _eventBatchRepository;
    Routine? _sendPersistentBatchesProcess;

    public AnalyticsServiceBehaviour(
        IEngineFacade engineFacade, IEventService eventService, IBatchBuilderService batchBuilder, IRegisterService registerService,
        IAutomaticFlushService automaticFlush, IAnalyticsEventInternalApi analyticsEventApi, NetworkReachabilityProvider network,
        DeviceTokenProvider deviceTokenProvider, IEventBatchRepository repository) : base(engineFacade)
    {
        (_eventService, _batchBuilderService, _registerService, _automaticFlushService) = (eventService, batchBuilder, registerService, automaticFlush);
        (_analyticsEventInternalApi, _deviceTokenProvider, _eventBatchRepository) = (analyticsEventApi, deviceTokenProvider, repository);
        network.OnNetworkReachabilityChanged += _ =>
        {
            if (network.IsNetworkReachable())
                SendAll();
        };
    }

    public override int Priority() => 20000;

    public override void Start()
    {
        _registerService.Start();
        _eventService.TrackStandardProperties();
        _automaticFlushService.Start();
        _analyticsEventInternalApi.TrackDeviceProperties();
    }

    public override void OnApplicationPause(bool paused)
    {
        // The process may be ended while it is paused, so pending events go into files and nothing
        // is sent. On return the whole batches among those files are sent.
        if (paused)
            _batchBuilderService.Flush(null, false);
        else
            _batchBuilderService.SendPersistedBatches();
    }

    public override void OnApplicationQuit() => _batchBuilderService.Flush(null, false);

    void SendAll()
    {
        if (!string.IsNullOrEmpty(_deviceTokenProvider.DeviceToken))
        {
            Flush();
            return;
        }

        // A network that comes and goes would start one wait after another; stopping the last
        // keeps a single routine, with its timeout begun afresh.
        if (_sendPersistentBatchesProcess != null)
            EngineFacade.StopRoutine(_sendPersistentBatchesProcess);
        _sendPersistentBatchesProcess = EngineFacade.StartRoutine(FlushWhenNamed());
    }

    IEnumerator FlushWhenNamed()
    {
        // Waits for the token, and for the partial files to be completed with it, so that they can
        // be sent too. If the timeout comes first the flush still runs, and without a token the
        // events are kept as partial files.
        yield return new WaitUntilWithTimeout(
            new GameTime(), () => !string.IsNullOrEmpty(_deviceTokenProvider.DeviceToken) && _eventBatchRepository.PersistedPartialBatches.Count == 0,
            _sendPersistentBatchesProcessTimeout);
        Flush();
    }

    void Flush() => _batchBuilderService.Flush(_batchBuilderService.SendPersistedBatches, true);
}
