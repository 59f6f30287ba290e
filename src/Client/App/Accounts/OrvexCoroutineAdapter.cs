/*
 * Passes coroutines on to an ICoroutine runner; StopCoroutine needs a Routine, as another type
 * makes the cast throw.
 */
using System.Collections;

namespace Vantro.Orvex.Accounts;

public class OrvexCoroutineAdapter : ICoroutineAdapter
{
    readonly ICoroutine _runner;

    public OrvexCoroutineAdapter(ICoroutine runner) => _runner = runner;

    public object StartCoroutine(IEnumerator routine) => _runner.StartCoroutine(routine);

    public void StopCoroutine(object routine) => _runner.StopCoroutine((Routine)routine);
}
