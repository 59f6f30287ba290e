/*
 * Values of Android's own screen orientation constants, so the numbers mustn't be changed.
 */
namespace Halvane;

public enum AndroidScreenOrientation
{
    ScreenOrientationUnspecified = -1,
    ScreenOrientationLandscape = 0,
    ScreenOrientationPortrait = 1,
    ScreenOrientationReverseLandscape = 8,
    ScreenOrientationReversePortrait = 9
}
