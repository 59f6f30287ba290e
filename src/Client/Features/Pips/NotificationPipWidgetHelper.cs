using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Notifications;

[NotBuilt]
public class NotificationPipWidgetHelper : Behaviour
{
    public PipTypeFilter PipType { get; set; }

    /// <summary>A mark of its own, which no count moves.</summary>
    public void ShowMark(bool visible)
    {
    }
}
