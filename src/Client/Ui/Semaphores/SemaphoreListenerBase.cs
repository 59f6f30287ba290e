/*
 * Keeps a clickable thing in step with one semaphore in SemaphoreManager. A subclass links its
 * button or collider in Initialize and sends clicks to OnLinkedButtonClick, which passes them on
 * only while the semaphore is down. The manager's events switch between EnableButton and
 * DisableButton, and Follow reads the state afresh after enabling or rebinding, when events may
 * have been missed.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>
/// Follows one semaphore: busy while it is up, and deaf to clicks. Features add their click handlers here, not to the
/// button itself.
/// </summary>
public abstract class SemaphoreListenerBase : Behaviour, IObjectIdentifier
{
    const int DefaultTimeout = -1;

    /// <summary>
    /// Used only in OnCreated, as the first binding. Everything later works with the current pair
    /// below.
    /// </summary>
    [Stored] int _categoryIdentifier;
    [Stored] long _instanceIdentifier;

    /// <summary>Raises the semaphore itself with every click that counts.</summary>
    [Stored] bool _autolockOnClick;
    [Stored] EngineEvent _onClick = new();
    [Stored] EngineEvent<bool> _onBusy = new();

    int _currentCategory;
    long _currentIdentifier;
    Action? _identifierUpdatedEventHandler;

    public event Action IdentifierUpdated
    {
        add => _identifierUpdatedEventHandler += value;
        remove => _identifierUpdatedEventHandler -= value;
    }

    public int CategoryIdentifier => _currentCategory;
    public long InstanceIdentifier => _currentIdentifier;
    public EngineEvent<bool> onBusy => _onBusy;

    public EngineEvent onClick
    {
        get => _onClick;
        set => _onClick = value;
    }

    /// <summary>
    /// Asks the manager each time and keeps no flag. With identifier 0 it is true while anything in
    /// the category is up.
    /// </summary>
    protected bool IsLocked => SemaphoreManager.IsActive(_currentCategory, _currentIdentifier);

    protected override void OnCreated()
    {
        // Must come before the binding, which may call DisableButton at once:
        // SemaphoreButtonListener has to read the button's own Interactable before that sets it to
        // false.
        Initialize();
        // Code may have bound it before it was created; the stored pair must not overwrite that.
        if (_currentCategory == 0 && _currentIdentifier == 0)
            SetSemaphoreIdentifiers(_categoryIdentifier, _instanceIdentifier);
    }

    protected override void OnEnabled()
    {
        // Nothing was heard while it was disabled, so it catches up with the present state first.
        Follow();
        Hear(ref SemaphoreManager.SemaphoreActivatedEvent, OnActivated);
        // A timeout frees the thing just as a release does.
        Hear(ref SemaphoreManager.SemaphoreTimeoutEvent, OnReleased);
        Hear(ref SemaphoreManager.SemaphoreReleasedEvent, OnReleased);
    }

    /// <summary>Binds it to a semaphore.</summary>
    public void SetSemaphoreIdentifiers(int category, long customIdentifier)
    {
        _currentIdentifier = customIdentifier;
        _currentCategory = category;
        // Raised after both numbers are set, so that handlers read the new pair.
        _identifierUpdatedEventHandler?.Raise();
        Follow();
    }

    /// <summary>Binds it to a category: to all of it, or to one of its own when it had an identifier before.</summary>
    public void SetSemaphoreIdentifiers(int category) =>
        SetSemaphoreIdentifiers(category, _currentIdentifier == 0 ? 0 : SemaphoreManager.GetIdentifier());

    /// <summary>A handler is held once.</summary>
    public void SubscribeToEvent(Action action)
    {
        if (!CanChange("subscription", action))
            return;
        _onClick.Add(action);
    }

    public void UnsubscribeFromEvent(Action action)
    {
        if (CanChange("unsubscription", action))
            _onClick.Remove(action);
    }

    /// <summary>Links itself to what is clicked.</summary>
    protected abstract void Initialize();

    /// <summary>
    /// Overrides must call the base, or onBusy isn't told. It may be told the same value twice, as
    /// Follow doesn't compare with the state before.
    /// </summary>
    protected virtual void EnableButton() => _onBusy.Invoke(false);

    protected virtual void DisableButton() => _onBusy.Invoke(true);

    protected void OnLinkedButtonClick()
    {
        if (IsLocked)
            return;
        // Raised before the handlers run, so a second click is already turned away while the first
        // is handled. Whoever handles the click has to clear it, or it lasts until the timeout.
        if (_autolockOnClick)
            SemaphoreManager.RaiseSemaphore(_currentCategory, _currentIdentifier, DefaultTimeout);
        _onClick?.Invoke();
    }

    void Follow()
    {
        // Skipped while inactive; OnEnabled calls it again.
        if (!IsActiveAndEnabled)
            return;
        if (IsLocked)
            DisableButton();
        else
            EnableButton();
    }

    void OnActivated(int category, long identifier)
    {
        if (Concerns(category, identifier))
            DisableButton();
    }

    void OnReleased(int category, long identifier)
    {
        if (Concerns(category, identifier))
            EnableButton();
    }

    /// <summary>
    /// A notice with identifier 0 speaks to the whole category. Bound to (7, 5), it heeds (7, 5)
    /// and (7, 0), but not (7, 6) or (8, 5).
    /// </summary>
    bool Concerns(int category, long identifier) =>
        category == _currentCategory && (identifier == 0 || identifier == _currentIdentifier) && IsActiveAndEnabled;

    bool CanChange(string what, Action action)
    {
        // The event can be null, since the setter of onClick takes anything. When both are null,
        // the message names only the event.
        if (_onClick != null && action != null)
            return true;

        var missing = _onClick == null ? "SemaphoreButtonListener's onClick" : "action";
        Debug.LogError($"SemaphoreListenerExtensions::Event {what} failed, supplied {missing} is null.", this);
        return false;
    }
}
