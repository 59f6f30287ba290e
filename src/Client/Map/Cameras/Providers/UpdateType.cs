namespace Vantro.Client.CameraController;

/// <summary>The cameras that a view is for.</summary>
public enum UpdateType
{
    Primary,
    Secondary,
    Both,
}
