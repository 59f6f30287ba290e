using System.Collections;

namespace Vantro.Client.Core;

public static class RoutineExtensions
{
    /// <summary>
    /// Runs it beside all scene objects: whoever starts it may go before it ends. What is about a ship on the map begins with its own
    /// <see cref="Behaviour.StartRoutine"/>, as the map takes its ships back and uses them for others.
    /// </summary>
    public static Routine RunApart(this IEnumerator routine) => Hub.Coroutine.StartCoroutine(routine);
}
