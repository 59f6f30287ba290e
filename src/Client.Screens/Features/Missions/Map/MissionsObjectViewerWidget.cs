using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>A planet where people ask for help: how many they are, and how far the chosen fleet has to fly.</summary>
public class MissionsObjectViewerWidget : PlaceViewerWidget
{
    [Stored] GenericButtonWidget _viewMissionButton;

    /// <summary>Gets how many missions there are.</summary>
    [Stored] LocaleTextContext _missionButtonText = new();

    TreeNode? Node => Poi == null ? null : GameWorldManager.Instance.GetTreeNode(Poi.ID);

    public override void Show()
    {
        OnClick(_viewMissionButton, OnViewMissionClick);
        Hear(ref MissionEvents.MissionOffersChangedEvent, AskForMissions);
        base.Show();
    }

    protected override Bookmark CreateBookmark(Location place)
    {
        var bookmark = new Bookmark(place, BookmarkLocationType.Planet);
        bookmark.SetPlanet(Node?.ParsedAttributes.TranslationId ?? 0, BookmarkPlanetType.MissionPlanet);
        return bookmark;
    }

    protected override void ContextChanged()
    {
        base.ContextChanged();
        AskForMissions();
    }

    void AskForMissions()
    {
        if (Node is not { } planet)
            return;

        MissionManager.Instance.GetMissionsForNode(planet.Address, new CallbackContainer<List<IMission>?>(missions =>
        {
            if (Node == planet)
                OnGetMissionsSuccess(missions);
        }, OnGetMissionsError, CallbackErrorHandling.HandleError));
    }

    void OnGetMissionsSuccess(List<IMission>? missions)
    {
        var count = missions?.Count ?? 0;
        _viewMissionButton.OverrideTextContext(new LocaleTextContext(_missionButtonText) { TextParameters = [count] });
        _viewMissionButton.OverrideInteractable(count > 0);
    }

    static void OnGetMissionsError(GSError? error)
    {
        Debug.LogErrorFormat((int)OrvexLogGroups.Navigation, "OnGetMissionsError {0}", error);
        error.Show();
    }

    void OnViewMissionClick()
    {
        if (Node is not { } planet)
            return;

        GameEvents.UI_MISSIONS_VIEW_MISSIONS.Post();
        AnalyticsSystem.PostTap("NavigationInteractionUI", Poi!.ID.ToString(CultureInfo.InvariantCulture), "NavMissionsButton");
        if (MissionManager.Instance.TryGetSectionMeta(MissionListView.Available, planet.Address, out var meta))
            SectionID.Missions_AvailableList.Enter(meta);
    }
}
