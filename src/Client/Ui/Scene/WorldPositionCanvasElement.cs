namespace Vantro.Client.Core;

/// <summary>Keeps an element of the user interface over an object of the scene.</summary>
public class WorldPositionCanvasElement : Behaviour
{
    [Stored] Transform _target;
    [Stored] RectTransform _canvasElement;

    Camera? _viewCamera;

    public Transform GetTargetTransform() => _target;

    protected override void OnStarted() => _viewCamera = CameraUtility.CurrentPrimaryCamera;

    protected override void OnUpdate()
    {
        if (_viewCamera != null && _target != null)
            _canvasElement.Position = _viewCamera.WorldToScreen(_target.Position);
    }
}
