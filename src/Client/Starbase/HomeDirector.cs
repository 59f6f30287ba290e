using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Ships;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Starbase;

/// <summary>
/// Home stays loaded behind other sections. What stands before it goes and comes back; the view itself goes only when the map takes its place.
/// </summary>
public class HomeDirector : SectionDirectorBase
{
    [Stored] CanvasController _screen;
    [Stored] SceneObject _world;
    [Stored] ShipDisplay _ship;

    public void OpenMap() => NavigationSectionManager.ChangeNavigationSection(
        NodeAddress.GalaxyAddress, GameWorldManager.Instance.GetHomeRegion(), zoomUsingRatio: true, showSystemInfo: false, null);

    protected override void OnStarted()
    {
        base.OnStarted();
        if (!Hub.HudManager.Initialized)
            Hub.HudManager.Initialize();
        NavigationCameraEvents.DidChangeViewEvent += OnMapShown;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        NavigationCameraEvents.DidChangeViewEvent -= OnMapShown;
    }

    /// <summary>The player finds his ship there, rather than see it appear.</summary>
    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _world.SetActive(true);
        return Say(_ship.IsLoading ? CheckFeedback.NotOk : CheckFeedback.Ignore, ref answer);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _screen.Show();
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _screen.Hide();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    void OnMapShown(NodeAddress address) => _world.SetActive(false);
}
