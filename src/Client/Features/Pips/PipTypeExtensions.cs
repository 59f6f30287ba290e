using Vantro.Client.Core;

namespace Vantro.Orvex.Notifications;

public static class PipTypeExtensions
{
    /// <summary>What the badge shows from now on; it goes with 0.</summary>
    public static void SetCount(this PipType type, long count, PipNotificationIconType icon = PipNotificationIconType.Number) =>
        Hub.PipManager.SetPipCount(type, count, icon);
}
