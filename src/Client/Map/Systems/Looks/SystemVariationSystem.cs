using Vantro.Engine;

namespace Vantro.Client.Core.Systems;

[NotBuilt]
public class SystemVariationSystem : RuntimeSystem
{
    public void Load(SystemVariationConfigCollection collection, SystemVariationSelectorConfig selector)
    {
    }

    public void Unload()
    {
    }
}
