/*
 * A change of the device token starts one pass of background work over the partial files. Complete
 * reads each, has BatchFormat put the token in, and stores the result as a whole batch under the
 * same id. Nothing is sent here: AnalyticsServiceBehaviour waits for the partial list to become
 * empty, and SendPersistedBatches then finds the whole files.
 */
using System;
using MessagePack;

namespace Halvane;

/// <summary>Completes the batches that were made before the collector had named this device.</summary>
public class PartialBatchServiceBehaviour : AbstractServiceBehaviour
{
    readonly DeviceTokenProvider _deviceTokenProvider;
    readonly IEventBatchRepository _repository;
    readonly IBackgroundWork _backgroundWork;
    /// <summary>
    /// Set by the token's event and cleared by the background work, hence volatile.
    /// </summary>
    volatile bool isExecuting;

    public PartialBatchServiceBehaviour(
        IEngineFacade engineFacade, DeviceTokenProvider deviceTokenProvider, IEventBatchRepository repository, IBackgroundWork backgroundWork)
        : base(engineFacade)
    {
        (_deviceTokenProvider, _repository, _backgroundWork) = (deviceTokenProvider, repository, backgroundWork);
        deviceTokenProvider.OnDeviceTokenChanged += _ => CompleteBatches();
    }

    public override int Priority() => 20005;

    void CompleteBatches()
    {
        if (isExecuting || _repository.PersistedPartialBatches.Count == 0)
            return;

        isExecuting = true;
        _backgroundWork.ScheduleBackgroundWork(() =>
        {
            try
            {
                foreach (var id in _repository.PersistedPartialBatches)
                    Complete(id);
            }
            finally
            {
                isExecuting = false;
            }
        }, null);
    }

    void Complete(string id)
    {
        // A file that can't be read now is left alone and gets another try at the next change of
        // the token.
        if (_repository.Get(id) is not { } payload || _deviceTokenProvider.DeviceToken is not { } token)
            return;

        try
        {
            _repository.UpdatePartialBatch(id, BatchFormat.WithDeviceToken(payload, token));
        }
        catch (Exception e) when (e is MessagePackSerializationException or System.IO.EndOfStreamException or InvalidOperationException)
        {
            // A damaged batch could never be sent, and would stand in the way of others.
            ZRLogger.LogWarning($"The batch {id} is damaged and was deleted: {e.Message}");
            _repository.Delete(id);
        }
    }
}
