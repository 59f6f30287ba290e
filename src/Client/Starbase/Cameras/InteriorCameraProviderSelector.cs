/*
 * Holds the two views of the rooms that StarbaseSectionChanger reads: the default to start from
 * and the one the player controls.
 */
namespace Vantro.Orvex.Starbase;

/// <summary>The views of the station's rooms.</summary>
public class InteriorCameraProviderSelector : Behaviour
{
    [Stored] FrameProvider _defaultView;
    [Stored] FrameProvider _userControlledPanZoomView;

    public FrameProvider DefaultView => _defaultView;
    public FrameProvider UserControlView => _userControlledPanZoomView;
}
