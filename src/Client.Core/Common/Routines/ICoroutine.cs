using System.Collections;

namespace Vantro.Networking.Core;

/// <summary>Runs routines for code that has no scene object of its own.</summary>
public interface ICoroutine
{
    /// <summary>Runs the first step at once, then one a frame.</summary>
    Routine StartCoroutine(IEnumerator routine);

    void StopCoroutine(Routine? routine);

    /// <summary>Begins on a worker, until the routine itself switches to the main thread.</summary>
    Routine StartCoroutineAsync(IEnumerator routine);

    /// <summary>Stops the routine held before, so that there is one at most.</summary>
    Routine SafeCheckStartCoroutine(IEnumerator routine, ref Routine? handle);

    void SafeCheckStopCoroutine(ref Routine? handle);
}
