using Vantro.Client.Core;

namespace Vantro.Orvex.Notifications;

[NotBuilt]
public class PipManager
{
    public void DismissPips(PipType pipType, bool force)
    {
    }
}
