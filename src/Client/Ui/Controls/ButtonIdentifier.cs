/*
 * Identifies a button by the number of its game event and an instance number that can change, and
 * posts the event on a click if _postEvent is set.
 */
using System;

namespace Vantro.Client.Utils;

/// <summary>Gives a button an identity and posts its game event when it is pressed.</summary>
public class ButtonIdentifier : UiBehaviour, IMutableObjectIdentifier
{
    const int None = -1;

    [Stored(Optional = true)] HashedGameEvent _buttonGameEvent = new();
    [Stored(Optional = true)] bool _postEvent = true;
    [Stored(Optional = true)] Button? _button;

    long _instanceIdentifier;

    public event Action? IdentifierUpdated;

    public int CategoryIdentifier =>
        _buttonGameEvent.HashedEvent != None && _buttonGameEvent.TryGetGameEvent(out var gameEvent) ? (int)gameEvent : None;

    public long InstanceIdentifier
    {
        get => _instanceIdentifier;
        set
        {
            // The event is raised even for an equal value; UpdateIdentifiers compares first to
            // avoid that.
            _instanceIdentifier = value;
            IdentifierUpdated?.Raise();
        }
    }

    /// <summary>
    /// The category goes unused, because CategoryIdentifier is worked out from the game event.
    /// </summary>
    public void UpdateIdentifiers(int category, int instance)
    {
        if (instance != _instanceIdentifier)
            InstanceIdentifier = instance;
    }

    public void TriggerEvent()
    {
        if (!string.IsNullOrEmpty(_buttonGameEvent.StringValue))
            _buttonGameEvent.Post();
    }

    protected override void OnCreated()
    {
        // A button assigned beforehand is kept; otherwise the one on the same object is taken,
        // ready for OnEnabled to subscribe to.
        if (_button == null)
            _button = GetComponent<Button>();
    }

    protected override void OnEnabled()
    {
        if (_postEvent)
            OnClick(_button, TriggerEvent);
    }
}
