namespace Vantro.Orvex.Starbase;

/// <summary>The views of the station from space.</summary>
public class ExteriorCameraProviderSelector : Behaviour
{
    [Stored] FrameProvider _defaultView;
    [Stored] FrameProvider _userControlledOrbitView;

    public FrameProvider DefaultView => _defaultView;
    public FrameProvider UserControlView => _userControlledOrbitView;
}
