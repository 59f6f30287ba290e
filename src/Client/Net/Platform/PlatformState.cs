/*
 * Names the platform's states; UNINITIALISED is also the enum's default value.
 */
namespace Vantro.OrvexPlatform;

public static class PlatformState
{
    public enum PlatformStates
    {
        UNINITIALISED
    }
}
