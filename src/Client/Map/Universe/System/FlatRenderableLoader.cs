using Vantro.Engine;

namespace Vantro.Client.Core.Systems;

[NotBuilt]
public class FlatRenderableLoader : Behaviour
{
    public void Load(FlatRenderableConfig config)
    {
    }
}
