/*
 * Collects events and turns them into stored, then sent, batches. AddEvent schedules Add, which
 * puts a pooled event into _pendingEvents and asks for a flush when enough have gathered. Flush
 * schedules a loop in which CreateEventBatch takes events from the front of the list, and Deliver
 * encodes, stores and perhaps sends them. A stored file is deleted when the sender reports back;
 * SendPersistedBatches tries the remaining whole ones again. The monitor of _pendingEvents guards
 * that list and isSendingPersistedBatches, while _lock guards isFlushing.
 */
using System;
using System.Collections.Generic;
using System.Threading;

namespace Halvane;

public class BatchBuilderService : IBatchBuilderService
{
    /// <summary>A parameter that says when the event happened, as a file time. It isn't sent.</summary>
    public const string TimeOverride = "time_override";

    /// <summary>
    /// Shared by the events that have no parameters, so nothing may ever be added to it.
    /// </summary>
    static readonly Dictionary<string, object?> EmptyDictionary = new();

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
    /// <summary>
    /// Needs no lock of its own: it changes only inside a flush, and isFlushing lets one run at a
    /// time.
    /// </summary>
    int _batchSequence;
    bool isFlushing;
    bool isSendingPersistedBatches;

    public BatchBuilderService(
        BuildType buildType, IIdGenerator idGenerator, DeviceTokenProvider deviceTokenProvider, IClientIdProvider clientIdProvider,
        IUserIdProvider userIdProvider, IBatchSenderService batchSender, IEventBatchRepository repository, IBackgroundWork backgroundWork,
        IGenericPool<Event> eventPool, int maxEventsInBatch, int maxEventsBatchSize)
    {
        (_buildType, _deviceTokenProvider, _clientIdProvider, _userIdProvider) = (buildType, deviceTokenProvider, clientIdProvider, userIdProvider);
        (_batchSender, _repository, _backgroundWork, _eventPool) = (batchSender, repository, backgroundWork, eventPool);
        (_maxEventsInBatch, _maxEventsBatchSize) = (maxEventsInBatch, maxEventsBatchSize);
        _sessionId = idGenerator.GetUniqueId();
        userIdProvider.OnUserIdChanged += _ => Flush(null, isForced: true, allowSend: true);
    }

    public void AddEvent(
        EventType eventType, string eventName, EventPriority priority, Dictionary<string, object?>? parameters, Dictionary<string, object?>? externalParameters)
    {
        // Copied before the work is scheduled, since the caller may go on changing its dictionary.
        // Time and user are read now for the same reason: by the time Add runs, somebody else may
        // have signed in.
        var external = externalParameters is { Count: > 0 } ? new Dictionary<string, object?>(externalParameters) : null;
        var (now, userId) = (Clock.Source.GetUtcNow(), _userIdProvider.UserId);
        _backgroundWork.ScheduleBackgroundWork(() => Add(eventType, eventName, priority, Join(parameters, external), now, userId), null);
    }

    public void Flush(Action? onFinish, bool allowSend) => Flush(onFinish, isForced: true, allowSend);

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
                    // What can't be read now may be later.
                    if (_repository.Get(id) is not { } payload)
                        continue;
                    // A file that holds no whole batch could not be sent on a later try either, so
                    // it is deleted at once.
                    if (BatchFormat.IsBatch(payload))
                        _batchSender.SendBatch(payload, () => _repository.Delete(id));
                    else
                        _repository.Delete(id);
                }
            }
            finally
            {
                // Reset even when the pass throws; otherwise later calls would return early for
                // the rest of the run.
                lock (_pendingEvents)
                    isSendingPersistedBatches = false;
            }
        }, null);
    }

    static Dictionary<string, object?> Join(Dictionary<string, object?>? parameters, Dictionary<string, object?>? external)
    {
        if (external == null)
            return parameters ?? EmptyDictionary;

        // The caller's keys are lowered, and the SDK's own value wins where both have a key. Own
        // {level: 3} with the caller's {Level: 5, Zone: "a"} gives {level: 3, zone: "a"}. Of two
        // caller's keys that differ only in case, the one enumerated later stays.
        var lowered = new Dictionary<string, object?>(external.Count);
        foreach (var (key, value) in external)
            lowered[key.ToLowerInvariant()] = value;
        if (parameters == null)
            return lowered;

        foreach (var (key, value) in lowered)
            parameters.TryAdd(key, value);
        return parameters;
    }

    void Add(EventType eventType, string eventName, EventPriority priority, Dictionary<string, object?> parameters, DateTimeOffset time, string? userId)
    {
        // The override is taken out whatever its type, so it doesn't travel with the event; a
        // value that is no long leaves the time of the AddEvent call in place.
        if (parameters.Remove(TimeOverride, out var given) && given is long fileTime)
            time = DateTimeOffset.FromFileTime(fileTime);

        var happened = _eventPool.Get(eventName);
        (happened.EventType, happened.Name, happened.Priority, happened.DupeIndex) = ((int)eventType, eventName, (int)priority, 0);
        (happened.Parameters, happened.UserId) = (parameters, userId);
        happened.Time = (long)Math.Round((time - DateTimeOffset.UnixEpoch).TotalMilliseconds);

        bool isFull;
        lock (_pendingEvents)
        {
            _pendingEvents.AddLast(happened);
            isFull = _pendingEvents.Count >= _maxEventsInBatch;
        }

        if (isFull)
            Flush(null, isForced: false, allowSend: true);
    }

    void Flush(Action? onFinish, bool isForced, bool allowSend)
    {
        lock (_lock)
        {
            // One flush is queued or running at a time; a call made meanwhile schedules nothing.
            if (isFlushing)
                return;
            isFlushing = true;
        }

        _backgroundWork.ScheduleBackgroundWork(() =>
        {
            try
            {
                while (IsBatchDue(isForced) && CreateEventBatch() is { } batch)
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
        // An unforced flush takes full batches only. With a maximum of 30 and 31 events pending,
        // it makes one batch and leaves one event waiting; a forced flush takes that one as well.
        lock (_pendingEvents)
            return _pendingEvents.Count >= (isForced ? 1 : _maxEventsInBatch);
    }

    void Deliver(EventBatch batch, Action? onFinish, bool allowSend)
    {
        // The pool is keyed by name, and the next step sets the names of duplicates to null, so
        // they are noted first. The events may go back to the pool only after encoding, because
        // the payload is then independent of them.
        var names = batch.Events.ConvertAll(static happened => happened.Name ?? "");
        ReduceParamsOnDuplicateEvents(batch.Events);
        var payload = BatchFormat.Encode(batch);
        var isPartial = string.IsNullOrEmpty(batch.DeviceToken);
        // Stored before it is sent, so that a batch whose sending fails is still there for
        // SendPersistedBatches. A partial one is not sent from here; it has to get its token
        // first.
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

    /// <summary>Null when the first event alone is too big; it is dropped.</summary>
    EventBatch? CreateEventBatch()
    {
        var batch = new EventBatch { DeviceToken = _deviceTokenProvider.DeviceToken, Session = _sessionId, BuildType = (int)_buildType };
        string? userId = null;
        lock (_pendingEvents)
        {
            // RemoveFirst is the loop's step, so a break leaves the event of the next user in the
            // list. Events of the users null, "a", null, "b" give a batch of the first three for
            // "a"; "b" opens the next one.
            for (; batch.Events.Count < _maxEventsInBatch && _pendingEvents.First is { } first; _pendingEvents.RemoveFirst())
            {
                // What happened before anybody had signed in belongs to the first who does.
                if (!string.IsNullOrEmpty(userId) && !string.IsNullOrEmpty(first.Value.UserId) && first.Value.UserId != userId)
                    break;
                userId = string.IsNullOrEmpty(userId) ? first.Value.UserId : userId;
                batch.Events.Add(first.Value);
            }
        }

        batch.Context["tenant"] = string.IsNullOrEmpty(userId) ? _userIdProvider.UserId : userId;
        batch.Context["install"] = _clientIdProvider.ClientId;

        // Events are taken off the end and put back at the front, which keeps their order: with 1
        // to 4 in the batch and 5 pending, the list becomes 4, 5 and then 3, 4, 5. The size is
        // measured before duplicates are reduced.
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

    /// <summary>Lets only the first of events of one kind say everything; the others name it, and say what differs.</summary>
    static void ReduceParamsOnDuplicateEvents(List<Event> events)
    {
        var firsts = new Dictionary<string, int>();
        for (var i = 0; i < events.Count; i++)
        {
            var happened = events[i];
            // Events are of one kind when name and parameter keys agree, in the same order; that
            // is why the lookup by key below can't miss. Take two "shot" events, {gun: 1, hit:
            // true} at index 0 and {gun: 1, hit: false}: the second keeps no name, gets DupeIndex
            // 0 and the parameters {hit: false}. The first of a kind stays complete, so the later
            // ones can be compared with it.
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
