using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.Client.Tools;

[NotBuilt]
public static class DebugInfo
{
    public static new string ToString() => "";

    public static string GetGSErrorDetails(GSError error) => "";

    public static string HideUrlPrivateDetails(string url) => "";
}
