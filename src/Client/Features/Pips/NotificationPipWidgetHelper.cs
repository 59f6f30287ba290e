using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Notifications;

[NotBuilt]
public class NotificationPipWidgetHelper : Behaviour
{
    public PipTypeFilter PipType { get; set; }
}
