using System.Globalization;
using System.Linq;
using Kept = Vantro.Engine.Preferences;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Missions;

/// <summary>
/// What the player has last asked the way to. Until its mission is done, or they ask for something else, its notice comes before those of other missions, also after a
/// new start. Nobody talks on the way there, and for a while afterwards no stranger does.
/// </summary>
public partial class MissionManager
{
    /// <summary>Seconds until the place is shown, and its panel is open.</summary>
    const double Arrival = 2;

    const string PursuedStep = "mission_pursued_";

    /// <summary>The id of a step; null before anybody has asked for it in this session.</summary>
    long? _pursued;
    double _arrivesUntil;

    /// <summary>The star to which the player was led last, and for which step.</summary>
    (long Star, long Step) _ledTo;

    long Pursued => _pursued ??= long.TryParse(Kept.GetText(PursuedStep + PlayerId), CultureInfo.InvariantCulture, out var step) ? step : NoMission;

    bool IsOnTheWay
    {
        get
        {
            if (JobsManager.Instance.IsShipDue)
                _arrivesUntil = Clock.UnscaledTime + Arrival;
            if (Clock.UnscaledTime >= _arrivesUntil)
                return false;
            if (Sections.IsSectionChangeInProgress || Rig.Initialized && Rig.Instance is { IsActiveAndEnabled: true, IsTransitioning: true })
                _arrivesUntil = Clock.UnscaledTime + Arrival;
            return true;
        }
    }

    /// <summary>Of notices of one kind, that of the lowest rank comes first: what the player wants, then the story, then what a day brings.</summary>
    int RankOf(IMission mission) => Pursued == mission.ActiveObjective?.Id ? int.MinValue
        : IsDaily(mission) ? int.MaxValue
        : mission.Priority;

    /// <summary>What the player was led to a star for; null at all others, and when it is done.</summary>
    public IMissionObjective? GoalAt(long star) => _ledTo != (star, Pursued) ? null
        : Active.Select(static mission => mission.ActiveObjective).FirstOrDefault(step => step?.Id == Pursued && step.State != ObjectiveState.Complete);

    void MarkGoal(long star)
    {
        _ledTo = (star, Pursued);
        GalaxyNode.TriggerGalaxyNodeChangedEvent();
    }

    internal void Pursue(IMissionObjective step)
    {
        _wayAfterTalk = null;
        LetArrive();
        MakeGoal(step);
    }

    /// <summary>The player has asked for a place, and reads what is there before anybody talks.</summary>
    public void LetArrive() => _arrivesUntil = Clock.UnscaledTime + Arrival;

    void MakeGoal(IMissionObjective step)
    {
        var mission = Active.FirstOrDefault(mission => mission.ActiveObjective?.Id == step.Id);
        var pursued = mission == null ? NoMission : step.Id;
        _pursued = pursued;
        Kept.SetText(PursuedStep + PlayerId, pursued.ToString(CultureInfo.InvariantCulture));
        GiveTurnTo(mission);

        // It may have waited behind others.
        if (_pendingNotifications.FirstOrDefault(notice => notice.CategoryPriority == MissionNotificationPriority.ObjectiveStarted && IsAbout(notice, mission?.Id, step.Id)) is not { } waiting)
            return;
        _pendingNotifications.Remove(waiting);
        InsertQueuedNotification(waiting);
    }
}
