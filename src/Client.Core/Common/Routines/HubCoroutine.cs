using System.Collections;

namespace Vantro.Client.Core;

/// <summary>The host of all routines that belong to no scene object.</summary>
public class HubCoroutine : Behaviour, ICoroutine
{
    public Routine StartCoroutine(IEnumerator routine) => StartRoutine(routine);

    public void StopCoroutine(Routine? routine) => StopRoutine(routine);

    public Routine StartCoroutineAsync(IEnumerator routine)
    {
        return StartRoutine(OnWorker());

        IEnumerator OnWorker()
        {
            yield return ThreadSwitch.ToWorker;
            yield return routine;
        }
    }

    public Routine SafeCheckStartCoroutine(IEnumerator routine, ref Routine? handle) => this.SafeStartCoroutine(routine, ref handle);

    public void SafeCheckStopCoroutine(ref Routine? handle) => this.SafeStopCoroutine(ref handle);
}
