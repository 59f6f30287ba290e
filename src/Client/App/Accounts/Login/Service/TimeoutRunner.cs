using System;
using System.Collections;

namespace Vantro.Engine.Login;

/// <summary>A time limit that waits for players who look at another window, such as a browser.</summary>
public static class TimeoutRunner
{
    public static bool IsFocused => Loop.HasFocus;

    public static IEnumerator TimeoutCoroutine(int timeoutSeconds, Action timeoutCallback)
    {
        for (int remaining = timeoutSeconds; remaining >= 0; remaining--)
        {
            while (!IsFocused)
                yield return null;
            yield return 1;
        }
        timeoutCallback();
    }
}
