using System;
using System.Collections.Generic;
using System.Threading;
using Vantro.Engine;

namespace Halvane;

public class BatchBuilderService : IBatchBuilderService
{
    /// <summary>A parameter that says when the event happened, as a file time. It isn't sent.</summary>
    public const string TimeOverride = "time_override";

    static readonly Dictionary<string, object> EmptyDictionary = new();

    readonly BuildType _buildType;
    readonly DeviceTokenProvider _deviceTokenProvider;
    readonly IClientIdProvider _clientIdProvider;
    readonly IUserIdProvider _userIdProvider;
    readonly IBatchSenderService _batchSender;
    readonly IEventBatchRepository _repository;
    readonly IBackgroundWork _backgroundWork;
    readonly IGenericPool<Event> _eventPool;
    readonly int _maxEventsInBatch;
    readonly int _maxEventsBatchSize;
    readonly string _sessionId;

    readonly LinkedList<Event> _pendingEvents = new();
    readonly Lock _lock = new();
    int _batchSequence;
    bool isFlushing;
    bool isSendingPersistedBatches;
    string _previousUserId;

    public BatchBuilderService(
        BuildType buildType, IIdGenerator idGenerator, DeviceTokenProvider deviceTokenProvider, IClientIdProvider clientIdProvider,
        IUserIdProvider userIdProvider, IBatchSenderService batchSender, IEventBatchRepository repository, IBackgroundWork backgroundWork,
        IGenericPool<Event> eventPool, int maxEventsInBatch, int maxEventsBatchSize)
    {
        (_buildType, _deviceTokenProvider, _clientIdProvider, _userIdProvider) = (buildType, deviceTokenProvider, clientIdProvider, userIdProvider);
        (_batchSender, _repository, _backgroundWork, _eventPool) = (batchSender, repository, backgroundWork, eventPool);
        (_maxEventsInBatch, _maxEventsBatchSize) = (maxEventsInBatch, maxEventsBatchSize);
        _sessionId = idGenerator.GetUniqueId();
        // What happened until now belongs to the one who played before.
        userIdProvider.OnUserIdChanged += userId => Flush(() => _previousUserId = userId, isForced: true, changedUserId: true, allowSend: true);
    }

    public void AddEvent(
        EventType eventType, string eventName, EventPriority priority, Dictionary<string, object> parameters, Dictionary<string, object> externalParameters)
    {
        var external = externalParameters is { Count: > 0 } ? new Dictionary<string, object>(externalParameters) : null;
        var now = Clock.Source.GetUtcNow();
        _backgroundWork.ScheduleBackgroundWork(() => Add(eventType, eventName, priority, Join(parameters, external), now), null);
    }

    public void Flush(Action onFinish, bool allowSend) => Flush(onFinish, isForced: true, changedUserId: false, allowSend);

    public void SendPersistedBatches()
    {
        lock (_pendingEvents)
        {
            if (isSendingPersistedBatches)
                return;
            isSendingPersistedBatches = true;
        }

        _backgroundWork.ScheduleBackgroundWork(() =>
        {
            try
            {
                foreach (var id in _repository.PersistedBatches)
                {
                    if (_repository.Get(id) is { } payload)
                        _batchSender.SendBatch(payload, () => _repository.Delete(id));
                    else
                        _repository.Delete(id);
                }
            }
            finally
            {
                lock (_pendingEvents)
                    isSendingPersistedBatches = false;
            }
        }, null);
    }

    static Dictionary<string, object> Join(Dictionary<string, object> parameters, Dictionary<string, object> external)
    {
        if (external == null)
            return parameters ?? EmptyDictionary;

        var lowered = new Dictionary<string, object>(external.Count);
        foreach (var (key, value) in external)
            lowered[key.ToLowerInvariant()] = value;
        if (parameters == null)
            return lowered;

        foreach (var (key, value) in lowered)
            parameters.Add(key, value);
        return parameters;
    }

    void Add(EventType eventType, string eventName, EventPriority priority, Dictionary<string, object> parameters, DateTimeOffset time)
    {
        if (parameters.Remove(TimeOverride, out var fileTime))
            time = DateTimeOffset.FromFileTime((long)fileTime);

        var happened = _eventPool.Get(eventName);
        (happened.EventType, happened.Name, happened.Priority, happened.DupeIndex) = ((int)eventType, eventName, (int)priority, 0);
        happened.Parameters = parameters;
        happened.Time = (long)Math.Round((time - DateTimeOffset.UnixEpoch).TotalMilliseconds);

        bool isFull;
        lock (_pendingEvents)
        {
            _pendingEvents.AddLast(happened);
            isFull = _pendingEvents.Count >= _maxEventsInBatch;
        }

        if (isFull)
            Flush(null, isForced: false, changedUserId: false, allowSend: true);
    }

    void Flush(Action onFinish, bool isForced, bool changedUserId, bool allowSend)
    {
        lock (_lock)
        {
            if (isFlushing)
                return;
            isFlushing = true;
        }

        _backgroundWork.ScheduleBackgroundWork(() =>
        {
            try
            {
                while (IsBatchDue(isForced) && CreateEventBatch(changedUserId) is { } batch)
                    Deliver(batch, onFinish, allowSend);
            }
            finally
            {
                lock (_lock)
                    isFlushing = false;
            }
        }, null);
    }

    bool IsBatchDue(bool isForced)
    {
        lock (_pendingEvents)
            return _pendingEvents.Count >= (isForced ? 1 : _maxEventsInBatch);
    }

    void Deliver(EventBatch batch, Action onFinish, bool allowSend)
    {
        var names = batch.Events.ConvertAll(static happened => happened.Name);
        ReduceParamsOnDuplicateEvents(batch.Events);
        var payload = BatchFormat.Encode(batch);
        var isPartial = string.IsNullOrEmpty(batch.DeviceToken);
        var id = _repository.Persist(payload, isPartial);
        for (var i = 0; i < names.Count; i++)
            _eventPool.Restore(names[i], batch.Events[i]);

        if (allowSend && !isPartial)
        {
            _batchSender.SendBatch(payload, () =>
            {
                _repository.Delete(id);
                onFinish?.Invoke();
            });
        }
    }

    /// <summary>None when the first event alone is too big; it is dropped.</summary>
    EventBatch CreateEventBatch(bool changedUserId)
    {
        var batch = new EventBatch { DeviceToken = _deviceTokenProvider.DeviceToken, Session = _sessionId, BuildType = (int)_buildType };
        batch.Context["tenant"] = changedUserId && !string.IsNullOrEmpty(_previousUserId) ? _previousUserId : _userIdProvider.UserId;
        batch.Context["install"] = _clientIdProvider.ClientId;
        lock (_pendingEvents)
        {
            for (; batch.Events.Count < _maxEventsInBatch && _pendingEvents.First is { } first; _pendingEvents.RemoveFirst())
                batch.Events.Add(first.Value);
        }

        while (BatchFormat.Encode(batch).Length > _maxEventsBatchSize)
        {
            var last = batch.Events[^1];
            batch.Events.RemoveAt(batch.Events.Count - 1);
            if (batch.Events.Count == 0)
            {
                ZRLogger.LogWarning($"[Analytics] Event {last.Name} removed since it is producing a batch bigger than allowed!");
                return null;
            }

            lock (_pendingEvents)
                _pendingEvents.AddFirst(last);
        }

        batch.Sequence = _batchSequence++;
        return batch;
    }

    /// <summary>Of events of one kind only the first says everything; the others name it, and say what differs.</summary>
    static void ReduceParamsOnDuplicateEvents(List<Event> events)
    {
        var firsts = new Dictionary<string, int>();
        for (var i = 0; i < events.Count; i++)
        {
            var happened = events[i];
            var kind = string.Join('\n', [happened.Name, .. happened.Parameters.Keys]);
            if (firsts.TryAdd(kind, i))
                continue;

            happened.Name = null;
            happened.DupeIndex = firsts[kind];
            foreach (var (key, value) in events[happened.DupeIndex].Parameters)
            {
                if (Equals(happened.Parameters[key], value))
                    happened.Parameters.Remove(key);
            }
        }
    }
}
