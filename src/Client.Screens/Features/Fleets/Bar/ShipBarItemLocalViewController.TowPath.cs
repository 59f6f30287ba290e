using System.Collections;

namespace Vantro.Orvex.HUD;

/// <summary>How far the fleet is from the chosen one, on which the price of a tow depends. Looking for ways takes long, so the fleets take turns.</summary>
public partial class ShipBarItemLocalViewController
{
    TowPathHandler? _towPathHandler;
    Routine? _towPathCalculationTask;
    float _towPathWarpDistance;

    public bool TowPathCalculationRunning { get; private set; }

    public void StartTowPathCalculation()
    {
        TowPathCalculationRunning = true;
        Routines.SafeCheckStartCoroutine(CalculateTowPath(), ref _towPathCalculationTask);
    }

    /// <summary>0 until a way has been found.</summary>
    float GetTowPathDistance() => _towPathWarpDistance;

    void QueueTowPathCalculation()
    {
        if (_towPathHandler != null)
            _towPathHandler.QueueTowPathCalculation(this);
    }

    void StopTowPathCalculation()
    {
        Routines.SafeCheckStopCoroutine(ref _towPathCalculationTask);
        TowPathCalculationRunning = false;
        if (_towPathHandler != null)
            _towPathHandler.ClearAll();
    }

    IEnumerator CalculateTowPath()
    {
        var deployment = Deployments;
        if (Selected is { } towing && m_localContext is { HasShip: true } fleet && CanTow(towing) && deployment.CanBeTowed(fleet, towing))
        {
            yield return deployment.CalculateCourse(fleet, towing.Address, towing.SystemPosition);
            if (deployment.GetCalculatedCourse(fleet.ID) is { } course)
            {
                _towPathWarpDistance = course.TotalWarpDistance;
                if (_cachedAbilityType == ActivatedAbilityType.Towing)
                    UpdateButtonContext(towing);
            }
        }

        TowPathCalculationRunning = false;
    }

    static bool CanTow(FleetPlayerData towingFleet) =>
        Deployments.HasTowingAbility(towingFleet) && Deployments.IsTowingUnlocked(towingFleet) && Deployments.CanTow(towingFleet);
}
