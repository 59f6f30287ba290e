/*
 * Holds for every reachability status other than NotReachable, whatever the connection.
 */
namespace Vantro.Orvex.Login.ActionNodes;

public class CheckNetworkAvailability : ConditionTask
{
    protected override bool OnCheck() => InternetReachability.Status != NetworkReachability.NotReachable;
}
