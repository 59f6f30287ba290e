using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Opens the way to the platform and to the accounts.</summary>
public class InitPlatformSDK : ActionTask
{
    protected override void OnExecute()
    {
        Hub.Reporting.PerformanceStats.StartTracking();
        Hub.App.InitPlatformServer();
        if (!Hub.App.AccountSystem.Ready)
            Hub.App.InitAccountSystem();
        EndAction();
    }
}
