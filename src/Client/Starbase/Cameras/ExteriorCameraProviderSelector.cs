namespace Vantro.Orvex.Starbase;

/// <summary>The views of the station from space.</summary>
public class ExteriorCameraProviderSelector : Behaviour
{
    [Stored] FrameProvider _defaultView = null!;
    [Stored] FrameProvider _userControlledOrbitView = null!;

    public FrameProvider DefaultView => _defaultView;
    public FrameProvider UserControlView => _userControlledOrbitView;
}
