/*
 * Sends the player's wave requests to the game server and turns their outcome into a callback
 * answer. Requests for data go through Ask; joining, leaving and starting go through Send, which
 * reports whether the dispatch succeeded. Checks on the feature switch, the star's status or the
 * party's leader come first and can answer without a request. Abandoning a party also clears the
 * current defense and its channel, once the server has agreed.
 */
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player does about waves. Callers hear of a failure as an answer; what the error says, the player reads by itself.</summary>
public partial class WaveDefenseService
{
    [DataContract]
    struct GetWaveDefenseChallengeRequest
    {
        [DataMember(Name = "system_id")] public long SystemId;
    }

    [DataContract]
    struct CreateOrJoinPartyRequest
    {
        [DataMember(Name = "system_id")] public long SystemId;
        [DataMember(Name = "fleet_id")] public long FleetId;
    }

    [DataContract]
    struct LeavePartyRequest
    {
        [DataMember(Name = "system_id")] public long SystemId;
        [DataMember(Name = "fleet_id")] public long? FleetId;
    }

    [DataContract]
    struct StartWaveDefenseRequest
    {
        [DataMember(Name = "system_id")] public long SystemId;
    }

    /// <param name="systemId">Null for the one that the player takes part in.</param>
    public void GetWaveDefenseChallenge(long? systemId, CallbackContainer<bool>? callbacks) => Ask(
        systemId is { } id
            ? Dispatcher.PostToGame(GameServerEndpoints.GET_WAVE_DEFENSE_CHALLENGE, SyncLevel.Regular, new GetWaveDefenseChallengeRequest { SystemId = id })
            : Dispatcher.PostToGame(GameServerEndpoints.GET_WAVE_DEFENSE_CHALLENGE, SyncLevel.Regular),
        callbacks, "GetCurrentWaveDefenseChallenge :: <color=red>Failed</color>");

    /// <summary>Gathers a party at the star, or joins the one that gathers there. Answers 1 when the fleet is in it, 0 when it isn't, and -1 while there are no waves at all.</summary>
    public void CreateOrJoinWaveDefense(long systemId, FleetPlayerData fleetPlayerData, CallbackContainer<int>? callbacks)
    {
        if (IsFeatureDisabled)
        {
            callbacks?.OnSuccess?.Invoke(-1);
            return;
        }

        if (!TryGetWaveDefenseData(systemId, out var waveDefense))
        {
            Debug.LogErrorFormat("Couldn't find wave defense with id {0}", systemId);
            callbacks?.OnSuccess?.Invoke(0);
            return;
        }

        waveDefense.StatusUpdatedEvent += OnStatusUpdated;
        // An idle star gets a new party and a forming one gets another member. Under any other
        // status, such as OnGoing, path is null and the caller hears 0 without a request being
        // sent.
        var path = waveDefense.Status switch
        {
            WaveDefenseStatus.Idle => GameServerEndpoints.CREATE_WAVE_DEFENSE,
            WaveDefenseStatus.FormingParty => GameServerEndpoints.JOIN_WAVE_DEFENSE,
            _ => null
        };
        if (path == null)
        {
            Debug.LogErrorFormat("The selected WD is Ongoing :: {0}", systemId);
            callbacks?.OnSuccess?.Invoke(0);
            return;
        }

        // The caller gets its 1 or 0 before the joined event is raised, so its own handling runs
        // ahead of the event's listeners.
        Send(Dispatcher.PostToGame(path, SyncLevel.Regular, new CreateOrJoinPartyRequest { SystemId = systemId, FleetId = fleetPlayerData.ID }), new CallbackContainer<bool>(joined =>
        {
            callbacks?.OnSuccess?.Invoke(joined ? 1 : 0);
            if (joined)
                WaveDefenseEvents.TriggerWaveDefenseJoinedEvent();
        }, null), $"Failed to Join a WD on system {systemId}");
    }

    /// <param name="abandoningParty">The player takes no part any more; otherwise only the fleet goes home.</param>
    public void LeaveWaveDefense(bool abandoningParty, long? fleetId, CallbackContainer<bool>? callbacks)
    {
        if (CurrentWaveDefense is not { } waveDefense)
        {
            callbacks?.OnSuccess?.Invoke(false);
            return;
        }

        Send(Dispatcher.PostToGame(GameServerEndpoints.LEAVE_WAVE_DEFENSE, SyncLevel.Regular,
            new LeavePartyRequest { SystemId = waveDefense.SystemId, FleetId = fleetId }), new CallbackContainer<bool>(left =>
        {
            // Checked again because the current defense can have gone while the reply was under
            // way. When only a fleet goes home, nothing is cleared here.
            if (left && abandoningParty && CurrentWaveDefense != null)
            {
                // Unsubscribe builds the channel name from CurrentWaveDefense, so it has to run
                // before that is cleared. The event comes last, when the clearing is done.
                Unsubscribe();
                ClearCurrentWaveDefense();
                _dataContainer.ClearWaveDefenseChallenge(false);
                WaveDefenseEvents.TriggerLeftChallengeEvent();
            }

            callbacks?.OnSuccess?.Invoke(left);
        }, null));
    }

    public void StartWaveDefense(CallbackContainer<bool>? callbacks)
    {
        // CanStartWaveDefense logs the reason for a refusal. Past this check there is a current
        // defense, so the system id sent below isn't the -1 that stands for none.
        if (!CanStartWaveDefense())
        {
            callbacks?.OnSuccess?.Invoke(false);
            return;
        }

        Send(Dispatcher.PostToGame(GameServerEndpoints.START_WAVE_DEFENSE, SyncLevel.Regular, new StartWaveDefenseRequest { SystemId = CurrentWaveDefenseSystemId }), callbacks,
            $"Failed to start a WD on system {CurrentWaveDefenseSystemId}");
    }

    void CallWaveDefenseStaticSync()
    {
        // Lowered until ParseBinaryObject has stored the new tables; the first Initialize waits
        // for this flag and for _syncDataReceived.
        _staticDataReceived = false;
        Ask(Dispatcher.PostToGame(GameServerEndpoints.GET_WAVE_DEFENSE_STATIC_DATA, SyncLevel.Regular), null, "<color=magenta>Failed to get Static Sync for WD</color>");
    }

    void CallWaveDefenseSync()
    {
        _syncDataReceived = false;
        Ask(Dispatcher.PostToGame(GameServerEndpoints.SYNC_WAVE_DEFENSE, SyncLevel.Regular), null, "<color=magenta>Failed to get Sync for WD</color>");
    }

    /// <summary>
    /// Both outcomes answer through OnSuccess. The data itself isn't in the answer:
    /// ParseBinaryObject stores it, and true only says that the query succeeded.
    /// </summary>
    void Ask(HttpRequest request, CallbackContainer<bool>? callbacks, string complaint) => Query(request, new CallbackContainer<bool>(_ => callbacks?.OnSuccess?.Invoke(true), _ =>
    {
        Debug.LogError(complaint);
        callbacks?.OnSuccess?.Invoke(false);
    }), static () => true);

    /// <summary>
    /// Without a complaint a failure isn't logged here, as with LeaveWaveDefense; the callback
    /// still gets false.
    /// </summary>
    void Send(HttpRequest request, CallbackContainer<bool>? callbacks, string? complaint = null) => Dispatcher.DispatchRequest(request, succeeded =>
    {
        if (!succeeded && complaint != null)
            Debug.LogError(complaint);
        callbacks?.OnSuccess?.Invoke(succeeded);
    });
}
