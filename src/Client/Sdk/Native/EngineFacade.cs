/*
 * Passes each call straight on to AppInfo, Network or the given HalvanePlatform, so callers depend
 * on IEngineFacade alone.
 */
using System.Collections;

namespace Halvane;

public class EngineFacade(HalvanePlatform platform) : IEngineFacade
{
    public string AppVersion() => AppInfo.Version;
    public NetworkReachability InternetReachability() => Network.Reachability;
    public Routine StartRoutine(IEnumerator routine) => platform.StartRoutine(routine);
    public void StopRoutine(Routine handle) => platform.StopRoutine(handle);
}
