using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>The panel's buttons.</summary>
public partial class StarNodeObjectViewerWidget
{
    const long NoNode = -1;
    const long SelectedFleet = -1;

    bool IsStar => CanvasContext.Poi != null && CanvasContext.Poi.InteractableType == InteractableType.Star;

    void OnViewButtonActivation() =>
        NavigationSectionManager.ChangeNavigationSection(CanvasContext.Poi.Address, null, zoomUsingRatio: false, showSystemInfo: false, null);

    void OnVisitButtonActivation()
    {
        if (IsStar)
            InitiateWarp();
    }

    void InitiateWarp()
    {
        if (FleetsManager.Instance.GetSelectedFleetData() is not { } fleet)
            return;

        Hub.Events.EventMessenger.PostEvent(GameEvents.UI_NAVIGATION_SET_COURSE, null);
        Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, "tap", "StarNodeObjectViewer", $"node:{NoNode}--position:{CanvasContext.Position}", "Visit", 0);
        var target = DeploymentManager.Instance.GetPlannedCourse(fleet.ID)?.TargetNode;
        Vector3? position = target?.SystemPosition;
        NavigationSectionManager.Instance.NavigationManager.OnMoveFleetAction(position, target?.ID ?? NoNode, SelectedFleet);
    }

    void OnSetCourseResponse(long fleetId, bool success, bool isRecall)
    {
        if (!success)
            return;

        CanvasContext.ClearPOI();
        HideAllViewers();
    }

    void OnTolledVisitButtonActivation()
    {
        if (!IsStar)
            return;

        ShowTollPrompt(true);
        if (DeploymentManager.Instance.GetPlannedCourse(FleetsManager.Instance.GetSelectedFleetID()) is not { } course)
            return;

        _coursePromptPopupDataContext.CourseData = course;
        if (_tollPathPopupWidget != null)
            _tollPathPopupWidget.BindDataContext(DataProvider, _coursePromptPopupDataContext);
        _tolledVisitButton.UnsubscribeFromOnClick(OnTolledVisitButtonActivation);
    }

    void OnTollAnswered(int outcome)
    {
        if (outcome != CoursePromptOutcomes.Dismiss)
        {
            InitiateWarp();
            return;
        }

        ShowTollPrompt(false);
        _tolledVisitButton.SubscribeToOnClick(OnTolledVisitButtonActivation);
        if (_tollPathPopupWidget != null)
            _tollPathPopupWidget.ReleaseDataContext();
    }

    void ViewEmbassyButtonHandler()
    {
        if (_territoryContext?.Territory != null)
            Hub.SectionManager.TriggerSectionChange(SectionID.TerritoryCapture_Embassy, _territoryContext);
    }

    /// <summary>The player comes back to the same star.</summary>
    void BookmarkClickedEventHandler()
    {
        if (CanvasContext.Poi != null)
            NavigationSectionManager.Instance.NavigationManager.SetPoiToSelect(CanvasContext.Poi.ID);
    }
}
