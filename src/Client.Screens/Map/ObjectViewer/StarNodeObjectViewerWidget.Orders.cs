/*
 * Carries out the presses of the panel's buttons: looking into the system, sending the selected
 * fleet, answering for a toll and entering the embassy. The plain button and an accepted toll both
 * end in InitiateWarp, which reads the course planned earlier by TryPlanPath. The panel closes
 * when the server-side or local response to the order reports success, through
 * OnSetCourseResponse.
 */
using System.Numerics;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>The panel's buttons.</summary>
public partial class StarNodeObjectViewerWidget
{
    /// <summary>
    /// Target id for an order without a planned course. It has the same value as SelectedFleet but
    /// fills another argument.
    /// </summary>
    const long NoNode = -1;
    const long SelectedFleet = -1;

    bool IsStar => CanvasContext.Poi != null && CanvasContext.Poi.InteractableType == InteractableType.Star;

    void OnViewButtonActivation()
    {
        if (CanvasContext.Poi != null)
            NavigationSectionManager.ChangeNavigationSection(CanvasContext.Poi.Address, null, zoomUsingRatio: false, showSystemInfo: false, null);
    }

    void OnVisitButtonActivation()
    {
        if (IsStar)
            InitiateWarp();
    }

    void InitiateWarp()
    {
        if (Fleets.GetSelectedFleetData() is not { } fleet)
            return;

        GameEvents.UI_NAVIGATION_SET_COURSE.Post();
        AnalyticsSystem.PostTap("StarNodeObjectViewer", $"node:{NoNode}--position:{CanvasContext.Position}", "Visit");
        // Without a planned course the position is null and the id is -1; otherwise both come from
        // the course's target node.
        var target = Deployments.GetPlannedCourse(fleet.ID)?.TargetNode;
        Vector3? position = target?.SystemPosition;
        NavigationManager.Current.OnMoveFleetAction(position, target?.ID ?? NoNode, SelectedFleet);
    }

    void OnSetCourseResponse(long fleetId, bool success, bool isRecall)
    {
        // A refused order leaves the panel open as it was.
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
        if (Deployments.GetPlannedCourse(Fleets.GetSelectedFleetID()) is not { } course)
            return;

        _coursePromptPopupDataContext.CourseData = course;
        if (_tollPathPopupWidget != null)
            _tollPathPopupWidget.BindDataContext(DataProvider, _coursePromptPopupDataContext);
        // Unhooked while the prompt is open, so another press can't ask again. Dismissing the
        // prompt hooks it up again.
        _tolledVisitButton.UnsubscribeFromOnClick(OnTolledVisitButtonActivation);
    }

    void OnTollAnswered(int outcome)
    {
        // Any answer but Dismiss counts as consent and sends the fleet.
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
            SectionID.TerritoryCapture_Embassy.Enter(_territoryContext);
    }
}
