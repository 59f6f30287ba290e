/*
 * Keeps the messages in memory in two maps that must agree: the messages by id, and the ids by
 * place. AddToData swaps the whole set, keeping the counts of messages seen before, and asks the
 * file storage only about those that aren't in memory. The public methods work under one lock; Add
 * and Remove take none themselves and rely on their caller to hold it.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading;

namespace Halvane.InAppMessaging.Provider;

public class InAppMessageCache(IInAppMessageFileStorage inAppMessageFileStorage) : IInAppMessageCache
{
    readonly Dictionary<string, InAppMessage> _inAppMessages = [];

    /// <summary>Ids in the order in which they joined.</summary>
    readonly Dictionary<string, List<string>> _placements = [];
    readonly Lock lockObj = new();

    public InAppMessage? GetById(string id)
    {
        lock (lockObj)
            return _inAppMessages.GetValueOrDefault(id);
    }

    public bool Exists(string id) => GetById(id) != null;

    public IReadOnlyCollection<string>? GetIdsByPlacement(string placement)
    {
        lock (lockObj)
            return _placements.GetValueOrDefault(placement);
    }

    public List<InAppMessage> GetByPlacement(string placement)
    {
        lock (lockObj)
        {
            // The sort is stable, so equal priorities keep the order in which they joined: 5, 1, 5
            // gives the second, the first, the third.
            return (_placements.GetValueOrDefault(placement) ?? []).Select(id => _inAppMessages.GetValueOrDefault(id)).OfType<InAppMessage>()
                .OrderBy(static message => message.Priority).ToList();
        }
    }

    public void Reset()
    {
        lock (lockObj)
        {
            _inAppMessages.Clear();
            _placements.Clear();
        }
    }

    public void AddToData(HashSet<InAppMessage> newInAppMessages)
    {
        lock (lockObj)
        {
            foreach (var message in newInAppMessages)
                Add(message);
            // Messages are equal when their ids are, so only ids missing from the new set leave.
            // They are listed first, so that nothing is removed during the walk.
            foreach (var gone in _inAppMessages.Values.Where(message => !newInAppMessages.Contains(message)).ToList())
                Remove(gone);
        }
    }

    public void RemoveInAppMessage(InAppMessage inAppMessage)
    {
        lock (lockObj)
            Remove(inAppMessage);
    }

    void Add(InAppMessage message)
    {
        var old = _inAppMessages.GetValueOrDefault(message.Id);
        // With places a and b before and b and c now, the id leaves a here, keeps its position in
        // b and is appended to c below.
        foreach (var left in old?.Placements.Except(message.Placements) ?? [])
            _placements[left].Remove(message.Id);

        // A cap that has changed begins anew, also for one that comes back.
        if (message.Frequency?.Stats is { } counts && (old == null ? inAppMessageFileStorage.GetInAppMessageStats(message) : old.Frequency?.Stats) is { } known)
            counts.MergeState(known);
        _inAppMessages[message.Id] = message;
        foreach (var placement in message.Placements)
        {
            if (!_placements.TryGetValue(placement, out var ids))
                _placements.Add(placement, ids = []);
            // Keeps an id from being listed twice when its message comes again.
            if (!ids.Contains(message.Id))
                ids.Add(message.Id);
        }
    }

    void Remove(InAppMessage message)
    {
        // The lists of the places stay, even when empty; only Reset drops them.
        _inAppMessages.Remove(message.Id);
        foreach (var placement in message.Placements)
            _placements.GetValueOrDefault(placement)?.Remove(message.Id);
    }
}
