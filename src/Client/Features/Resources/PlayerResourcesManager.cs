using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerResourceManagement;

[NotBuilt]
public class PlayerResourcesManager
{
    public static PlayerResourcesManager Instance { get; } = new();

    public ResourceData GetMainHardCurrency() => null;

    public long GetOwnedResourceAmount(long resourceId) => 0;

    public bool TryGetOwnedResourceByID(long resourceId, out ResourceData owned)
    {
        owned = null;
        return false;
    }
}
