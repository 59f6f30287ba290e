namespace Vantro.Client.CameraController;

/// <summary>Which cameras a view is for.</summary>
public enum UpdateType
{
    Primary,
    Secondary,
    Both,
}
