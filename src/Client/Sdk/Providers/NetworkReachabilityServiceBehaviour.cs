/*
 * Polls the engine's reachability in a routine that never ends by itself and passes changes to the
 * provider.
 */
using System.Collections;

namespace Halvane;

/// <summary>Looks at the network now and then.</summary>
public class NetworkReachabilityServiceBehaviour(IEngineFacade engineFacade, NetworkReachabilityProvider networkReachabilityProvider, float refreshTime)
    : AbstractServiceBehaviour(engineFacade)
{
    public override int Priority() => 10001;

    public override void Start() => EngineFacade.StartRoutine(Poll());

    IEnumerator Poll()
    {
        var previousReachability = EngineFacade.InternetReachability();
        // Told without comparing, so subscribers get a first value even if nothing has changed
        // since the provider was built.
        networkReachabilityProvider.NetworkReachabilityChanged(previousReachability);
        while (true)
        {
            yield return refreshTime;
            var reachability = EngineFacade.InternetReachability();
            // The assignment inside the call remembers the new value, so each change is told once.
            if (reachability != previousReachability)
                networkReachabilityProvider.NetworkReachabilityChanged(previousReachability = reachability);
        }
    }
}
