using System.Collections;
using Vantro.Engine;

namespace Vantro.Client.Core;

public static class RoutineExtensions
{
    /// <summary>Runs it beside all scene objects: whoever starts it may go before it ends.</summary>
    public static Routine RunApart(this IEnumerator routine) => Hub.Coroutine.StartCoroutine(routine);
}
