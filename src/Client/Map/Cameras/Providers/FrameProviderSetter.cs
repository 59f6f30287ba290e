using Vantro.Engine;

namespace Vantro.Client.CameraController;

/// <summary>Begins its scene with a view.</summary>
public class FrameProviderSetter : Behaviour
{
    [Stored] FrameProvider _provider = null!;

    protected override void OnStarted() => CameraController.SetFrameProvider(_provider, clearNextTransition: false);
}
