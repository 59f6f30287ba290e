/*
 * Requests the primary endpoint for the stack named on the blackboard, or for an empty name when
 * there is none, and applies the answer before the step ends.
 */
namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Fetches the addresses of the stack.</summary>
public class GetEndpoints : LoginRequestTask
{
    /// <summary>
    /// A failure is recorded with this stage, whichever stage the login was in when it happened.
    /// </summary>
    protected override LoginSequence.LoginStage? ResumeStage => LoginSequence.LoginStage.LoadingEndpoints;

    protected override void SafeOnExecute()
    {
        LoginSequence.PostLoginStage("GetEndpoints RequestEndpoints");
        LoadingProgress.Move(0, "GetEndpoints::OnExecute");
        Settings.RequestPrimaryEndpoint(
            Blackboard.GetValue<string>(BlackboardVariables.ServerStackConfig) ?? "", Callbacks<UrlConfig>(OnEndpoints), forceError: false);
    }

    static void OnEndpoints(UrlConfig urls)
    {
        LoginSequence.PostLoginStage("GetEndpoints RequestEndpoints : Got endpoints");
        EndpointHelper.Apply(urls);
    }
}
