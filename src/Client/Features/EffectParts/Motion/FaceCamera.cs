using Vantro.Engine;

namespace Vantro.Client.Effects;

/// <summary>Follows the main camera, the one that was there when it began.</summary>
public class FaceCamera : LookAtScript
{
    protected override void OnStarted() => cam = Camera.Main;
}
