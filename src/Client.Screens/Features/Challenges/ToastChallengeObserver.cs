using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Orvex.Challenges;
using Vantro.OrvexServer.Models;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.HUD;

/// <summary>The ship of a ladder is beaten, or has got away, while the player looks at something else.</summary>
public class ToastChallengeObserver : ToastObserver
{
    protected override void Listen()
    {
        MissionEvents.ObjectiveCompletedEvent += OnObjectiveCompleted;
        MissionEvents.MissionFailedEvent += OnMissionFailed;
    }

    void OnObjectiveCompleted(IMission mission, IMissionObjective objective) => Tell(mission, ToastState.ChallengeComplete, _localeSettings.ChallengeCompleteContext, GameEvents.TOASTS_SHOW_POSITIVE);
    void OnMissionFailed(IMission mission) => Tell(mission, ToastState.ChallengeFailed, _localeSettings.ChallengeFailedContext, GameEvents.TOASTS_SHOW_NEGATIVE);

    void Tell(IMission mission, ToastState state, LocaleTextContext text, GameEvents sound)
    {
        if (mission.Type == MissionType.Challenge && Hub.SectionManager.CurrentSection != SectionID.ChallengeLadder)
            EnqueueToast(new Toast(state, text, _localeSettings.FleetBattleIconId, static _ => ChallengeManager.Instance.GoToRelevantChallengeSection(), sound, mission));
    }
}
