/*
 * Numbers the window modes that Display exchanges with its host.
 */
namespace Vantro.Engine;

public enum FullScreenMode
{
    ExclusiveFullScreen = 0,
    FullScreenWindow = 1,
    MaximizedWindow = 2,
    Windowed = 3,
}
