using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

[NotBuilt]
public class SystemViewSpawnType : SettingsAsset
{
    public int Cost => 0;
}
