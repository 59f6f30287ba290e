using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.HUD;

/// <summary>The ship of a ladder is beaten, or has got away, while the player looks at something else.</summary>
public class ToastChallengeObserver : ToastObserver
{
    /// <summary>The missions whose end the player was told. Each start tells of them anew, until the next ship is begun.</summary>
    const string ToldKey = "challenges_told";

    static List<string> Told
    {
        get => PersistentPrefsManager.Instance.GetStringList(ToldKey, true);
        set => PersistentPrefsManager.Instance.SetStringList(ToldKey, value, true);
    }

    protected override void Listen()
    {
        MissionEvents.MissionStartedEvent += OnMissionStarted;
        MissionEvents.ObjectiveCompletedEvent += OnObjectiveCompleted;
        MissionEvents.MissionFailedEvent += OnMissionFailed;
    }

    void OnObjectiveCompleted(IMission mission, IMissionObjective objective) => Tell(mission, ToastState.ChallengeComplete, _localeSettings.ChallengeCompleteContext, GameEvents.TOASTS_SHOW_POSITIVE);
    void OnMissionFailed(IMission mission) => Tell(mission, ToastState.ChallengeFailed, _localeSettings.ChallengeFailedContext, GameEvents.TOASTS_SHOW_NEGATIVE);

    static void OnMissionStarted(IMission mission)
    {
        if (mission is ActiveMission { Type: MissionType.Challenge, State: MissionState.InProgress } && Told is var told && told.Remove(NameOf(mission)))
            Told = told;
    }

    static string NameOf(IMission mission) => mission.Id.ToString(CultureInfo.InvariantCulture);

    void Tell(IMission mission, ToastState state, LocaleTextContext text, GameEvents sound)
    {
        if (mission.Type != MissionType.Challenge || Told is var told && told.Contains(NameOf(mission)))
            return;
        Told = [.. told, NameOf(mission)];
        if (!SectionID.ChallengeLadder.IsCurrent)
            EnqueueToast(new Toast(state, text, _localeSettings.FleetBattleIconId, static _ => ChallengeManager.Instance.GoToRelevantChallengeSection(), sound, mission));
    }
}
