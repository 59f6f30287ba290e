using Vantro.Client.Core;

namespace Halvane;

[NotBuilt]
public class HalvanePlatform
{
    public static HalvanePlatform Instance { get; } = new();

    public void LeaveErrorReportingBreadcrumb(string message)
    {
    }
}
