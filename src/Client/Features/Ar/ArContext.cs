using System;

namespace Vantro.Client.AR;

/// <summary>What the player's hand does to a ship that stands in the room: turn it, raise it or move it.</summary>
public enum ArControlState
{
    Rotation, Height, Move
}

/// <summary>What the player looks at through a camera, and with which tool it is handled. Section, room and screen share it.</summary>
public class ArContext
{
    ArControlState _currentControlState;

    public event Action? SurfaceDetectedEvent;
    public event Action? NoSurfaceDetectedEvent;
    public event Action? ShipPlacedEvent;
    public event Action? ShipRemovedEvent;
    public HubEvent OnResetArSessionEvent;
    public event Action<ArControlState>? OnControlStateChangedEvent;

    /// <summary>Whether the player touches the ship.</summary>
    public event Action<bool>? OnInteractionWithShipAction;

    public IShip? Ship { get; set; }

    public ArControlState CurrentControlState
    {
        get => _currentControlState;
        set
        {
            _currentControlState = value;
            OnControlStateChangedEvent?.Raise(value);
        }
    }

    public void SwitchToNextControlState() => CurrentControlState = CurrentControlState switch
    {
        ArControlState.Rotation => ArControlState.Height,
        ArControlState.Height => ArControlState.Move,
        _ => ArControlState.Rotation
    };

    public void TriggerSurfaceDetectedEvent() => SurfaceDetectedEvent?.Raise();
    public void TriggerNoSurfaceDetectedEvent() => NoSurfaceDetectedEvent?.Raise();
    public void TriggerShipPlacedEvent() => ShipPlacedEvent?.Raise();
    public void TriggerShipRemovedEvent() => ShipRemovedEvent?.Raise();
    public void TriggerResetSessionEvent() => OnResetArSessionEvent.Raise();
    public void TriggerOnInteractingWithShipEvent(bool interacting) => OnInteractionWithShipAction?.Raise(interacting);
}
