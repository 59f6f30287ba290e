namespace Vantro.Client.CameraController;

/// <summary>A view that others move. It only hears when that begins and ends, to go back some time later.</summary>
public class PanFrameProvider : AbstractOrbitFrameProvider
{
    OrbitDriver? _driver;

    public override void RegisterDriver(FrameProviderDriver driver)
    {
        if (driver == null || ReferenceEquals(driver, _driver))
            return;

        Forget();
        _driver = driver as OrbitDriver;
        if (_driver == null)
            return;

        _driver.DidStartDragEvent += OnDragStarted;
        _driver.DidCompleteDragEvent += OnDragCompleted;
    }

    public override void ReleaseDriver(FrameProviderDriver driver)
    {
        if (ReferenceEquals(driver, _driver))
            Forget();
    }

    void Forget()
    {
        if (_driver == null)
            return;

        _driver.DidStartDragEvent -= OnDragStarted;
        _driver.DidCompleteDragEvent -= OnDragCompleted;
        _driver = null;
    }
}
