namespace Vantro.Client.CameraController;

/// <summary>Gives its scene the first view.</summary>
public class FrameProviderSetter : Behaviour
{
    [Stored] FrameProvider _provider;

    protected override void OnStarted() => CameraController.SetFrameProvider(_provider, clearNextTransition: false);
}
