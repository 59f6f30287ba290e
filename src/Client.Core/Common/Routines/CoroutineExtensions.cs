using System;
using System.Collections;

namespace Vantro.Client.Core;

/// <summary>Keep at most one running routine for each field that holds one.</summary>
public static class CoroutineExtensions
{
    public static Routine SafeStartCoroutine(this Behaviour host, IEnumerator routine, ref Routine? reference)
    {
        host.SafeStopCoroutine(ref reference);
        return reference = host.StartRoutine(routine);
    }

    public static void SafeStopCoroutine(this Behaviour host, ref Routine? reference)
    {
        if (host == null)
            throw new ArgumentException("MonoBehaviour is null");

        host.StopRoutine(reference);
        reference = null;
    }
}
