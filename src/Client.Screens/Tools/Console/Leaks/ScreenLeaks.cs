using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Opens and closes screens and goes to places again and again, and tells after which of them there are more objects than before.</summary>
public static class ScreenLeaks
{
    /// <summary>Seconds of the game after which a screen that neither comes nor goes is left alone.</summary>
    const double Patience = 10;

    /// <summary>Seconds until nothing moves any more that a closed screen has set off.</summary>
    const float Rest = 2;

    const double LongestAnswer = 60;
    const double LongestWay = 600;

    /// <summary>A routine. Each screen is opened once before its objects are counted: what is made for good the first time is no leak.</summary>
    /// <param name="screens">Their templates.</param>
    /// <param name="places">Where the menus lead. Each time the player comes home again.</param>
    /// <param name="times">How often each is opened between the two counts.</param>
    /// <param name="tell">Gets the name of each screen and place that leaves something behind, and what it was.</param>
    /// <param name="miss">Gets the name of each that never came: of those nothing is known.</param>
    public static IEnumerator Find(
        IReadOnlyList<SceneObject> screens, IReadOnlyList<SectionChangeAction> places, int times, Action<string, string> tell, Action<string> miss)
    {
        foreach (var screen in screens)
            yield return OpenAndClose(screen, miss);
        foreach (var screen in screens)
            yield return Repeat(screen.Name, () => OpenAndClose(screen), times, tell);
        foreach (var place in places)
            yield return GoThereAndBack(place, miss);
        foreach (var place in places)
            yield return Repeat(place.SectionID.ToString(), () => GoThereAndBack(place), times, tell);
    }

    static IEnumerator Repeat(string name, Func<IEnumerator> visit, int times, Action<string, string> tell)
    {
        var comparer = new KestraObjectInstantiationComparer();
        yield return visit();
        yield return Rest;
        comparer.SnapshotA();
        for (var i = 0; i < times; i++)
            yield return visit();
        yield return Rest;
        comparer.SnapshotB();
        // Whoever waits for an answer of the server is held until it comes.
        for (var end = Clock.Time + LongestAnswer; comparer.HasChanges && Clock.Time < end; comparer.SnapshotB())
            yield return Rest;
        if (comparer.HasChanges)
            tell(name, comparer.GetResultsAsText(-1));
    }

    static IEnumerator GoThereAndBack(SectionChangeAction place, Action<string>? miss = null)
    {
        // The map has to know around which star it opens, as from the button in the menu.
        var button = new ThumbActionContext(place, null);
        if (!place.CanExecute(button))
        {
            miss?.Invoke(place.SectionID.ToString());
            yield break;
        }

        place.Execute(button);
        yield return Arrival();
        if (SectionID.Starbase_Exterior.IsCurrent)
            miss?.Invoke(place.SectionID.ToString());
        SectionID.Starbase_Exterior.Enter();
        yield return Arrival();
    }

    static IEnumerator Arrival()
    {
        for (var end = Clock.Time + LongestWay; SectionManager.IsChanging && Clock.Time < end;)
            yield return null;
        yield return 1f;
    }

    static IEnumerator OpenAndClose(SceneObject template, Action<string>? miss = null)
    {
        var screen = ScreenManager.Show(template, ScreenSample.Of(template.Name), UIPriority.Dialog, false, 0, UIFrame.Main);
        for (var end = Clock.Time + Patience; screen != null && screen.VisibilityState != VisibilityState.Visible && Clock.Time < end;)
            yield return null;

        if (screen == null || screen.VisibilityState != VisibilityState.Visible)
            miss?.Invoke(template.Name);
        if (screen != null)
            ScreenManager.DismissModal(screen);
        for (var end = Clock.Time + Patience; screen != null && Clock.Time < end;)
            yield return null;
    }
}
