namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Opens the way to the platform and to the accounts.</summary>
public class InitPlatformSDK : LoginStep
{
    protected override void OnExecute()
    {
        Hub.Reporting.PerformanceStats.StartTracking();
        App.InitPlatformServer();
        if (!App.AccountSystem.Ready)
            App.InitAccountSystem();
        EndAction();
    }
}
