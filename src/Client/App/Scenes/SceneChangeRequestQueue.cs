/*
 * Holds the waiting requests in order of arrival: SceneTransitionManager adds them and ChangeLevel
 * takes them out.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.SceneManagement;

public class SceneChangeRequestQueue
{
    public readonly Queue<SceneChangeRequest> Queue = new();

    public override string ToString() => $"Queue = {{ {string.Concat(Queue.Select(request => $"[{request}], "))}}}";
}
