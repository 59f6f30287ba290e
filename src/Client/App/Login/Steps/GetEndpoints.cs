using Vantro.Client.Core;
using Vantro.OrvexPlatform;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Fetches the addresses of the stack.</summary>
public class GetEndpoints : LoginRequestTask
{
    protected override LoginSequence.LoginStage? ResumeStage => LoginSequence.LoginStage.LoadingEndpoints;

    protected override void SafeOnExecute()
    {
        LoginSequence.PostLoginStage("GetEndpoints RequestEndpoints");
        LoadingProgress.Move(0, "GetEndpoints::OnExecute");
        GameSettingsManager.Instance.RequestPrimaryEndpoint(
            Blackboard.GetValue<string>(BlackboardVariables.ServerStackConfig), Callbacks<UrlConfig>(OnEndpoints), forceError: false);
    }

    static void OnEndpoints(UrlConfig urls)
    {
        LoginSequence.PostLoginStage("GetEndpoints RequestEndpoints : Got endpoints");
        Hub.App.SetPlatformEndpoints(new PlatformServerEndpointsConfig
        {
            AccountsServerUrl = urls.AuthServerUrl,
            PaymentsServerUrl = urls.PaymentsServerUrl,
            ContentsServerUrl = urls.PlatformServicesServerUrl,
            GatewayServerUrl = urls.PlatformGatewayServerUrl,
            ChatGatewayUrl = urls.ChatGatewayUrl,
            ChatServiceUrl = urls.ChatServiceUrl,
            LoggingUrl = urls.PlatformLoggerUrl,
            LoggingApiVersionHeader = urls.PlatformLoggerApiKey
        });
    }
}
