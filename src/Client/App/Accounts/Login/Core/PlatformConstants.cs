namespace Vantro.Engine.Login.Core;

public static class PlatformConstants
{
    /// <summary>The name under which the account server knows this client's devices.</summary>
    public static string CurrentDevicePlatform => "android";
}
