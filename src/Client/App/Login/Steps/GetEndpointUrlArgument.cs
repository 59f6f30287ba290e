/*
 * Takes the name of the endpoint from EndpointHelper and leaves it on the blackboard as
 * ServerStackConfig, which GetEndpoints reads for its request. Without a name the step fails
 * before anything is changed.
 */
namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Finds out which stack of servers this build plays on.</summary>
public class GetEndpointUrlArgument : LoginStep
{
    protected override void OnExecute()
    {
        var endpoint = EndpointHelper.Endpoint;
        if (string.IsNullOrEmpty(endpoint))
        {
            Debug.LogError("GetEndpointUrlArgument:OnExecute() Endpoint override does not exist or is empty.");
            EndAction(false);
            return;
        }

        Login.SwitchServerInstance(EndpointHelper.ServerInstanceId);
        Blackboard.SetValue(BlackboardVariables.ServerStackConfig, endpoint);
        // The stack is settled by now, so there is nothing to choose.
        Blackboard.SetValue(BlackboardVariables.ShowEnvironmentSelect, false);
        Hub.Model.ServerInfo.EnvironmentName = endpoint;
        EndAction();
    }
}
