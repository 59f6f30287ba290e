namespace Vantro.Client.CameraController;

/// <summary>Turns the player's gestures into movements of a view.</summary>
public abstract class FrameProviderDriver : Behaviour
{
    /// <summary>Seconds. A drag or a pinch moves the view as far however long a frame is; the factors in the templates are made for frames of this length.</summary>
    internal const float StepTime = 1f / 30;

    [Stored(Optional = true)] protected AbstractOrbitFrameProvider? _frameProvider;
    [Stored] protected bool _interactable = true;

    protected bool _touchActive;

    public HubEvent DidStartDragEvent;
    public HubEvent DidCompleteDragEvent;

    public virtual bool Interactable { get => _interactable; set => _interactable = value; }

    /// <summary>A gesture is under way.</summary>
    public bool Controlled => _touchActive;

    /// <summary>Begins to listen to the player; the view calls it when it is filmed.</summary>
    public abstract void AddReconizer();

    public abstract void RemoveRecognizer();

    protected override void OnCreated()
    {
        if (_frameProvider == null)
            _frameProvider = GetComponent<AbstractOrbitFrameProvider>();
    }

    protected void TriggerDidStartDragEvent() => DidStartDragEvent.Raise();

    protected void TriggerDidCompleteDragEvent() => DidCompleteDragEvent.Raise();
}
