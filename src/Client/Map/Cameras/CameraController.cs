using Vantro.Client.Core;

namespace Vantro.Client.CameraController;

[NotBuilt]
public class CameraController
{
    public static CameraController Instance { get; } = new();

    public CameraEffectController EffectController { get; } = new();
    public FrameProvider CurrentProvider => null;

    public void SetFrameProvider(FrameProvider provider, bool instant)
    {
    }
}
