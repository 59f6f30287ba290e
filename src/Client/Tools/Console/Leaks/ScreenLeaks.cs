using System;
using System.Collections;
using System.Collections.Generic;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>Opens and closes screens again and again, and tells after which of them there are more objects than before.</summary>
public static class ScreenLeaks
{
    /// <summary>Seconds of the game after which a screen that neither comes nor goes is left alone.</summary>
    const double Patience = 10;

    /// <summary>Seconds until nothing moves any more that a closed screen has set off.</summary>
    const float Rest = 2;

    const double LongestAnswer = 60;

    /// <summary>A routine. Each screen is opened once before its objects are counted: what is made for good the first time is no leak.</summary>
    /// <param name="screens">Their templates.</param>
    /// <param name="times">How often each is opened between the two counts.</param>
    /// <param name="tell">Gets the name of each screen that leaves something behind, and what it was.</param>
    public static IEnumerator Find(IReadOnlyList<SceneObject> screens, int times, Action<string, string> tell)
    {
        foreach (var screen in screens)
            yield return OpenAndClose(screen);

        var comparer = new KestraObjectInstantiationComparer();
        foreach (var screen in screens)
        {
            yield return OpenAndClose(screen);
            yield return Rest;
            comparer.SnapshotA();
            for (var i = 0; i < times; i++)
                yield return OpenAndClose(screen);
            yield return Rest;
            comparer.SnapshotB();
            // Who waits for an answer of the server is held until it comes.
            for (var end = Clock.Time + LongestAnswer; comparer.HasChanges && Clock.Time < end; comparer.SnapshotB())
                yield return Rest;
            if (comparer.HasChanges)
                tell(screen.Name, comparer.GetResultsAsText(-1));
        }
    }

    static IEnumerator OpenAndClose(SceneObject template)
    {
        var screen = ScreenManager.Show(template, ScreenSample.Of(template.Name), UIPriority.Dialog, false, 0, UIFrame.Main);
        for (var end = Clock.Time + Patience; screen != null && screen.VisibilityState != VisibilityState.Visible && Clock.Time < end;)
            yield return null;

        if (screen != null)
            ScreenManager.DismissModal(screen);
        for (var end = Clock.Time + Patience; screen != null && Clock.Time < end;)
            yield return null;
    }
}
