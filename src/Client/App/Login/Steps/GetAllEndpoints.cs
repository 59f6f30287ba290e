namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Fetches the addresses of all stacks that a developer may choose.</summary>
public class GetAllEndpoints : LoginRequestTask
{
    protected override void SafeOnExecute() => Settings.RequestAllEndpoints(EndpointHelper.Environments, Callbacks<int>());
}
