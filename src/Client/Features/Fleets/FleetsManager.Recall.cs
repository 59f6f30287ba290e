using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.FleetManagement;

/// <summary>Brings fleets home, or has one fleet tow another. Whoever turns an offer down is told 1, as if it had gone ahead.</summary>
public partial class FleetsManager
{
    public void RecallFleet(long fleetId, CallbackContainer<int>? callbacks) => DeploymentService.RecallFleet(fleetId, callbacks, false);

    /// <summary>Offers to bring the fleet home at once, for a price.</summary>
    public IEnumerator InstantRecallWithConfirmation(long fleetId, CallbackContainer<int>? callbacks)
    {
        if (GetPlayerFleetDataById(fleetId) is not { } fleet || StarbaseService.PlayerStarbaseData is not { } home)
            yield break;

        if (fleet.Address.InSameSystem(home.Address))
        {
            Deployments.RecallFleet(fleetId, false, callbacks);
            yield break;
        }

        yield return Deployments.CalculateCourse(fleet, home.Address, home.SystemPosition);
        if (Deployments.GetCalculatedCourse(fleetId) is not { } course)
            yield break;

        // Before a leap is sold that leads nowhere.
        if (!WayPlanner.WayOf(fleet, course).IsOpen)
        {
            Deployments.RemoveCalculatedCourse(fleetId);
            DeploymentService.RecallFleet(fleetId, callbacks, false);
            yield break;
        }

        course.IsRecallCourse = true;
        Deployments.PerformFleetActionWithConfirmation(fleetId, () => ShowCoursePromptPopup(fleet, course, Answer), () => Answer(CoursePromptOutcomes.Dismiss), isRecall: true);

        void Answer(int outcome)
        {
            Deployments.RemoveCalculatedCourse(fleetId);
            if (outcome == CoursePromptOutcomes.Dismiss)
                callbacks?.OnSuccess?.Invoke(1);
            else
                DeploymentService.RecallFleet(fleetId, callbacks, outcome == CoursePromptOutcomes.InstantCourse);
        }
    }

    public IEnumerator Tow(long towedFleetId, long towingFleetId, NodeAddress targetAddress, Vector3 targetPosition, CallbackContainer<int>? callbacks)
    {
        if (GetPlayerFleetDataById(towedFleetId) is not { } towed || GetPlayerFleetDataById(towingFleetId) is not { } towing)
            yield break;

        yield return Deployments.PlanCourse(towed, targetAddress, targetPosition, null, null, null);
        if (Deployments.GetPlannedCourse(towedFleetId) is not { } course)
            yield break;

        bool isTooFar = WayPlanner.IsTooFar(course) && !targetAddress.InSameSystem(StarbaseService.GetStarbaseAddress());
        if (isTooFar)
            ShowTowPopup(towing, course, true, Answer(CheckTolls));
        else
            CheckTolls();

        void CheckTolls()
        {
            if (course.HasToll)
                ShowTowPopup(towing, course, false, Answer(Send));
            else
                Send();
        }

        void Send() => Deployments.PerformFleetActionWithConfirmation(towedFleetId, Pay, Dismiss, isRecall: false);

        void Pay()
        {
            List<ResourceCostData> price = [.. course.TollCost ?? []];
            if (Deployments.GetTowCostData(towing, course.TotalWarpDistance) is { } tow)
                price.Add(tow);
            var isPlanned = true;
            if (CostHelperUtility.Pay(price, () => StartRoutine(Request(isPlanned))))
                return;

            // Whoever is asked whether to buy what is missing may still say no.
            isPlanned = false;
            Dismiss();
        }

        IEnumerator Request(bool isPlanned)
        {
            if (!isPlanned)
                yield return Deployments.PlanCourse(towed, towing.Address, towing.SystemPosition, null, null, null);
            DeploymentService.SetTowRequest(towedFleetId, towingFleetId, callbacks);
        }

        Action<int> Answer(Action goOn) => outcome =>
        {
            if (outcome == CoursePromptOutcomes.RegularCourse)
                goOn();
            else if (outcome == CoursePromptOutcomes.Dismiss)
                Dismiss();
        };

        void Dismiss()
        {
            Deployments.RemoveCourse(course);
            callbacks?.OnSuccess?.Invoke(1);
        }
    }

    static void ShowTowPopup(FleetPlayerData fleet, CourseData course, bool isOutOfWarpRange, Action<int> selectionHandler)
    {
        var popup = isOutOfWarpRange ? Popups.OutOfWarpRangePopUp : Popups.CoursePromptLoadAndShow;
        popup.LoadAndShowWithContext(new CoursePromptPopupDataContext
        {
            CourseData = course,
            OnSelection = selectionHandler,
            HasTow = true,
            IsOutOfWarpRange = isOutOfWarpRange,
            TowCost = Deployments.GetTowCostData(fleet, course.TotalWarpDistance),
        });
    }
}
