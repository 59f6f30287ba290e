using Vantro.Client.Core;

namespace Vantro.Orvex.Notifications;

/// <summary>What factions sell.</summary>
[NotBuilt]
public class FactionsPipManager : IPipTypeManager
{
    public void Initialize()
    {
    }

    public void Clear()
    {
    }

    public void TryClearPipsForType(PipType pipType, bool force)
    {
    }

    public void FetchBundles()
    {
    }
}
