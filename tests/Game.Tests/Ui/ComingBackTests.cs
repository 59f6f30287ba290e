/*
 * Follows the client's deep links and, on each page reached, changes the picked items, the
 * scrolling and the key focus. It then takes a snapshot, goes to another page and back, and
 * compares a second snapshot with the first. Snapshots map an element's path to a whole number, so
 * a page needs no code of its own to be covered. ChangeSomething must run before the first
 * snapshot, or a page that merely resets itself would pass.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.DeepLinking;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Alliances;
using Xunit;
using static Vantro.Client.Sections.Utils;

namespace Orvex.Game.Tests.Ui;

/// <summary>Whoever is led away from a page comes back to it as it was. Every page to which a link leads takes part by itself.</summary>
[Collection("one client")]
[Trait(SharedTests.Long, "")]
public sealed class ComingBackTests : IDisposable
{
    /// <summary>
    /// Scroll positions from 0 to 1 become 0 to 20, and screen positions are divided by the same
    /// number, so tiny shifts don't count.
    /// </summary>
    private const int Steps = 20;

    /// <summary>
    /// A patron is picked for the next press, and the ladder of an alliance shows where it stands each time. The chat begins with its field, and what floats
    /// over the station of an alliance comes anew.
    /// </summary>
    private static readonly string[] s_newEachTime =
    [
        "DrevanerManagementViewController/page/others", "AllianceContributionViewController/room/desk/ladder", "FullScreenChatViewController/tabs/items/tab ",
        "AllianceStarbaseViewController/follower"
    ];

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachPageIsFoundAsItWasLeft()
    {
        _bench.BeginWith("all");
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.IsLocalPlayerPartOfAlliance());
        _bench.Frame = 0.1f;
        var (pages, faults) = (new HashSet<SectionID>(), new List<string>());
        // Links that need a parameter can't be opened by their path alone, so they are left out.
        foreach (var link in DeepLinkingManager.Instance.DeepLinkData.DeepLinks.Where(static link => link.ParameterType == ParameterType.None && !IsCoreSection(link.SectionID)))
        {
            Hub.App.OpenUrl(link.UriPath);
            _bench.Settle();
            _bench.Pass(1);
            MessageBox.CloseAllImmediately();
            ChangeSomething();
            // Read only after the changes, because a click may itself lead to another page.
            // Several links can end on one page, which is then examined once.
            var page = SectionManager.Current;
            if (IsCoreSection(page) || !pages.Add(page))
                continue;

            var before = Look();
            // The settings page can't be left for itself, so it goes to the news instead.
            _bench.Go(page == SectionID.GameSettings ? SectionID.GameNews : SectionID.GameSettings);
            SectionManager.GoBack(force: true);
            _bench.Await(page);
            _bench.Pass(1.5f);
            var after = Look();
            // Picked indices must match exactly, while keys ending in '%' may differ by one: 10
            // and 11 pass, 10 and 12 don't. A thing that vanished is reported as -1; one that is
            // new on return is ignored.
            faults.AddRange(before.Where(thing => !after.TryGetValue(thing.Key, out var now) || Math.Abs(now - thing.Value) > (thing.Key.EndsWith('%') ? 1 : 0))
                .Select(thing => $"{page}: {thing.Key} was {thing.Value} and is {after.GetValueOrDefault(thing.Key, -1)}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // Without this the test would pass even if hardly any link opened a page.
        Assert.True(pages.Count > 30, $"Only {pages.Count} pages were looked at.");
    }

    /// <summary>Opens another tab, picks something else, and scrolls.</summary>
    private void ChangeSomething()
    {
        // Tab bars come first, since another tab can change which lists are shown. The list is
        // fixed beforehand because clicks alter the scene.
        foreach (var list in Lists().OrderBy(static list => list is not TabBar).ToList())
        {
            // Picks the second item, or the first if the second is already picked. A list with a
            // single item has nothing else to offer and is skipped.
            if (list == null || list.Instances.ElementAtOrDefault(list.SelectedIndex == 1 ? 0 : 1)?.SceneObject is not { ActiveInHierarchy: true } other || !PlayBench.TakesClicks(other))
                continue;
            _bench.Click(other);
            _bench.Settle();
            _bench.Pass(1);
        }

        // Scrolling follows the clicks so that it reaches the views they brought up. The middle
        // differs from both ends, where a reset view would likely stand.
        foreach (var view in Views())
            view.NormalizedPosition = new Vector2(0.5f);
        _bench.Pass(0.5f);
        for (var i = 0; i < 4; i++)
            _bench.Press(Key.Tab);
        _bench.Pass(0.5f);
    }

    /// <summary>What is picked in each list, how far each has scrolled, and where the keys are.</summary>
    private static Dictionary<string, int> Look()
    {
        // Lists with nothing picked are left out. Two visible lists with the same path would throw
        // here.
        var found = Lists().Where(static list => list.SelectedIndex >= 0).ToDictionary(static list => Elements.PathOf(list.SceneObject), static list => list.SelectedIndex);
        foreach (var view in Views())
            found[Elements.PathOf(view.SceneObject) + " %"] = (int)MathF.Round((view.Horizontal ? view.HorizontalPosition : view.VerticalPosition) * Steps);
        // The cast comes before the division, so 419.7 becomes 419 and then 20, while 420 gives
        // 21. The tolerance of one absorbs such a crossing.
        if (EventSystem.Current!.Selected is { Transform: RectTransform { ScreenRect.Center: var place } } chosen)
            (found[Elements.PathOf(chosen) + " x %"], found[Elements.PathOf(chosen) + " y %"]) = ((int)place.X / Steps, (int)place.Y / Steps);
        foreach (var thing in found.Keys.Where(static thing => Array.Exists(s_newEachTime, thing.Contains)).ToList())
            found.Remove(thing);
        return found;
    }

    private static IEnumerable<SelectableList> Lists() => Scenes.FindAll<SelectableList>().Where(static list => IsSeen(list.Transform));

    private static IEnumerable<ScrollView> Views() => Scenes.FindAll<ScrollView>().Where(static view => IsSeen(view.Transform));

    /// <summary>Others wait in closed panels.</summary>
    private static bool IsSeen(Transform at)
    {
        // One wholly transparent group at any level hides all within it; a faint one still counts
        // as seen.
        for (var group = CanvasGroup.Above(at); group != null; group = group.Outer)
            if (group.Alpha == 0)
                return false;
        return Canvas.Above(at) != null;
    }
}
