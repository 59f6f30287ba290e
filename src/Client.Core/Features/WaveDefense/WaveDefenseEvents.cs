/*
 * Connects the wave defense code with its listeners: each static event is raised by a Trigger
 * method that does nothing else. WaveDefenseService raises the joined, started, ended and left
 * events and itself listens for added and removed challenges and for the closed viewer. News of
 * stars comes as collections, because WaveDefenseEventContainer gathers it first.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's wave defense.</summary>
public static class WaveDefenseEvents
{
    /// <summary>
    /// Raised once the server has accepted a create or join request, after the caller has had its
    /// answer.
    /// </summary>
    public static HubEvent WaveDefenseJoinedEvent;
    public static HubEvent WaveDefenseStartedEvent;
    public static HubEvent<ICollection<WaveDefenseData>> WaveDefenseAddedEvent;
    public static HubEvent<ICollection<WaveDefenseData>> WaveDefenseUpdatedEvent;
    /// <summary>
    /// Raised when the challenge is removed or the defense is ended by force; giving up the party
    /// raises LeftChallengeEventDelegate instead.
    /// </summary>
    public static HubEvent WaveDefenseEndedEvent;
    /// <summary>
    /// Also raised after a resume, when the server was asked and the player turns out to have no
    /// challenge.
    /// </summary>
    public static HubEvent LeftChallengeEventDelegate;
    public static HubEvent ChallengeAddedEvent;
    public static HubEvent ChallengeUpdatedEvent;
    public static HubEvent ChallengeRemovedEvent;
    public static HubEvent WaveOngoingPhaseUpdated;
    public static HubEvent ChallengeFetched;

    /// <summary>Told by the screen, for the data.</summary>
    public static HubEvent ObjectViewerClosedEvent;

    public static void TriggerWaveDefenseJoinedEvent() => WaveDefenseJoinedEvent.Raise();
    public static void TriggerWaveDefenseStartedEvent() => WaveDefenseStartedEvent.Raise();
    public static void TriggerWaveDefensesAddedEvent(ICollection<WaveDefenseData> waveDefenses) => WaveDefenseAddedEvent.Raise(waveDefenses);
    public static void TriggerWaveDefensesUpdatedEvent(ICollection<WaveDefenseData> waveDefenses) => WaveDefenseUpdatedEvent.Raise(waveDefenses);
    public static void TriggerWaveDefenseEndedEvent() => WaveDefenseEndedEvent.Raise();
    public static void TriggerLeftChallengeEvent() => LeftChallengeEventDelegate.Raise();
    public static void TriggerChallengeAddedEvent() => ChallengeAddedEvent.Raise();
    public static void TriggerChallengeUpdatedEvent() => ChallengeUpdatedEvent.Raise();
    public static void TriggerChallengeRemovedEvent() => ChallengeRemovedEvent.Raise();
    public static void TriggerWaveOngoingPhaseUpdated() => WaveOngoingPhaseUpdated.Raise();
    public static void TriggerChallengeFetchedEvent() => ChallengeFetched.Raise();
    public static void TriggerObjectViewerClosedEvent() => ObjectViewerClosedEvent.Raise();
}
