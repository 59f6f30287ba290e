using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>
/// Locks for actions that must not run twice. Whoever sends a request raises one, its answer clears it, and every button
/// that follows it is busy meanwhile. A lock that nobody clears ends by itself. Identifier 0 stands for a whole category.
/// </summary>
public class SemaphoreManager : MonoSingleton<SemaphoreManager>
{
    public enum SemaphoreState
    {
        Active, Timeout, Complete
    }

    public enum Reason
    {
        Unspecified, Success, Error
    }

    public class Semaphore
    {
        public int category;
        public long identifier;

        /// <summary>Seconds that are left.</summary>
        public float timer;

        /// <summary>Whether the seconds stand still while orders are on their way: on a slow line one may wait long for its turn.</summary>
        public bool waitsForOrders;
        public SemaphoreState state;
        public Reason reason;
    }

    const int DefaultTimeout = -1;

    /// <summary>Seconds: longer than a server takes to answer.</summary>
    [Stored] float _timeout = 30;

    readonly List<Semaphore> _activeSemaphores = new();
    readonly Dictionary<int, List<Semaphore>> _semaphoresIndexByCategory = new(5);
    int _identifierCounter;

    public static HubEvent<int, long> SemaphoreActivatedEvent;
    public static HubEvent<int, long> SemaphoreReleasedEvent;
    public static HubEvent<int, long, Reason> SemaphoreReleasedWithReasonEvent;
    public static HubEvent<int, long> SemaphoreTimeoutEvent;

    /// <summary>Nobody answers any more, and a lock of all boxes would keep the player from answering the one that says why.</summary>
    protected override void OnApplicationPrepareReload()
    {
        _activeSemaphores.Clear();
        _semaphoresIndexByCategory.Clear();
    }

    protected override void OnUpdate()
    {
        var isOrdering = Hub.Initialized && Hub.App.IsOrdering;
        for (var i = 0; i < _activeSemaphores.Count; i++)
        {
            var semaphore = _activeSemaphores[i];
            if (semaphore.state == SemaphoreState.Active)
            {
                if (!isOrdering || !semaphore.waitsForOrders)
                    semaphore.timer -= Clock.Delta;
                if (semaphore.timer <= 0)
                    semaphore.state = SemaphoreState.Timeout;
                continue;
            }

            DiscardSemaphoreInternal(semaphore);
            i--;
            if (semaphore.state == SemaphoreState.Timeout)
                SemaphoreTimeoutEvent.Raise(semaphore.category, semaphore.identifier);
            else
                TellReleased(semaphore);
        }
    }

    /// <summary>False when it is up already.</summary>
    /// <param name="timeout">In whole seconds, whatever happens; -1 for the usual time, which lasts as long as orders are on their way.</param>
    public static bool RaiseSemaphore(int category, long identifier = 0, int timeout = DefaultTimeout)
    {
        if (IsActive(category, identifier))
            return false;

        Instance.CreateSemaphoreInternal(category, identifier, timeout);
        SemaphoreActivatedEvent.Raise(category, identifier);
        return true;
    }

    public static bool RaiseSemaphore(SemaphoreButtonListener button) => RaiseSemaphore(button.CategoryIdentifier, button.InstanceIdentifier);

    /// <summary>Buttons come back in the next frame.</summary>
    public static void ClearSemaphore(int category, long id, Reason reason = Reason.Unspecified)
    {
        if (Instance.FindSemaphoreInternal(category, id) is { } semaphore)
            Complete(semaphore, reason);
    }

    /// <summary>Takes down all semaphores of the category.</summary>
    public static void ClearSemaphore(int category, Reason reason = Reason.Unspecified) =>
        Instance.FindSemaphoresInternal(category)?.ForEach(semaphore => Complete(semaphore, reason));

    public static void ClearSemaphore(SemaphoreButtonListener button) => ClearSemaphore(button.CategoryIdentifier, button.InstanceIdentifier);

    public void ClearAllSemaphores(Reason reason) => _activeSemaphores.ForEach(semaphore => Complete(semaphore, reason));

    /// <summary>A category is locked when anything in it is; a lock of the whole category is not one of each thing in it.</summary>
    public static bool IsActive(int category, long identifier = 0) =>
        identifier == 0 ? Instance.FindSemaphoresInternal(category) != null : Instance.FindSemaphoreInternal(category, identifier) != null;

    /// <summary>A number of one's own, for things without an id.</summary>
    public static long GetIdentifier() => ++Instance._identifierCounter;

    internal Semaphore? FindSemaphoreInternal(int category, long identifier) =>
        FindSemaphoresInternal(category)?.Find(semaphore => semaphore.identifier == identifier);

    internal List<Semaphore>? FindSemaphoresInternal(int category) =>
        _semaphoresIndexByCategory.TryGetValue(category, out var list) && list.Count > 0 ? list : null;

    void CreateSemaphoreInternal(int category, long identifier, int timeout)
    {
        var isUsual = timeout == DefaultTimeout;
        var semaphore = new Semaphore { category = category, identifier = identifier, timer = isUsual ? _timeout : timeout, waitsForOrders = isUsual };
        _activeSemaphores.Add(semaphore);
        if (!_semaphoresIndexByCategory.TryGetValue(category, out var list))
            _semaphoresIndexByCategory.Add(category, list = new List<Semaphore>());
        list.Add(semaphore);
    }

    void DiscardSemaphoreInternal(Semaphore semaphore)
    {
        _activeSemaphores.Remove(semaphore);
        _semaphoresIndexByCategory[semaphore.category].Remove(semaphore);
    }

    /// <summary>The last of a category releases the category too.</summary>
    void TellReleased(Semaphore semaphore)
    {
        SemaphoreReleasedEvent.Raise(semaphore.category, semaphore.identifier);
        if (semaphore.identifier != 0 && !IsActive(semaphore.category))
            SemaphoreReleasedEvent.Raise(semaphore.category, 0);

        SemaphoreReleasedWithReasonEvent.Raise(semaphore.category, semaphore.identifier, semaphore.reason);
        if (semaphore.identifier != 0 && !IsActive(semaphore.category))
            SemaphoreReleasedWithReasonEvent.Raise(semaphore.category, 0, semaphore.reason);
    }

    static void Complete(Semaphore semaphore, Reason reason) => (semaphore.state, semaphore.reason) = (SemaphoreState.Complete, reason);
}
