namespace Vantro.Engine;

public enum ScreenOrientation
{
    Portrait = 1,
    PortraitUpsideDown = 2,
    LandscapeLeft = 3,
    LandscapeRight = 4,

    /// <summary>Only as a wish: the device follows the hand that holds it.</summary>
    AutoRotation = 5,
}
