using System.Collections;

namespace Halvane;

/// <summary>All that the SDK wants of the engine.</summary>
public interface IEngineFacade
{
    string AppVersion();
    NetworkReachability InternetReachability();

    /// <summary>Starts a routine that lives as long as the process.</summary>
    Routine StartRoutine(IEnumerator routine);

    void StopRoutine(Routine handle);
}
