using Vantro.Client.Core;
using Vantro.Client.Tests.Core;
using Vantro.Engine;

namespace Vantro.Client.Tests.App;

/// <summary>Runs each test with a hub of its own.</summary>
public abstract class HubTest : EngineTest
{
    protected HubTest()
    {
        PackagedResources.Source = static (_, _) => "{}";
        Hub.Forget();
        Hub.Init();
    }

    public override void Dispose()
    {
        Hub.Forget();
        PackagedResources.Source = null;
        base.Dispose();
    }
}
