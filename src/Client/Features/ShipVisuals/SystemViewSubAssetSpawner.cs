using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

[NotBuilt]
public class SystemViewSubAssetSpawner : Behaviour
{
    public void Trigger(SystemViewSpawnType type)
    {
    }
}
