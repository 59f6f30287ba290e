using System.Collections;

namespace Halvane.Identity;

/// <summary>Runs what takes longer than the scene in which it began.</summary>
public sealed class RoutineRunner : Behaviour
{
    static RoutineRunner? _runner;

    public static Routine StartGlobalRoutine(IEnumerator routine)
    {
        if (_runner == null)
        {
            var holder = new SceneObject("HalvaneIdRunner");
            holder.KeepAcrossScenes();
            _runner = holder.AddComponent<RoutineRunner>();
        }
        return _runner.StartRoutine(routine);
    }
}
