using Vantro.Log;
using Vantro.Networking.Core;

namespace Vantro.Client.Core;

[NotBuilt]
public static class PlatformLogger
{
    public static void Log(GSError error)
    {
    }

    public static void Log(LogLevel level, string message, params object[] args)
    {
    }

    public static void Flush()
    {
    }
}
