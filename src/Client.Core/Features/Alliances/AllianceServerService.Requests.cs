/*
 * Sends what the player does in an alliance to the game server and carries the answers into the
 * cached profiles, the events and the caller's callbacks. The public methods build a body and pass
 * it to Ask, where TakeReply merges the profiles that came along before the reply's callback runs.
 * Creating and joining end in Join, which sets the local alliance id; leaving ends in
 * ForgetAlliance, which sets it to 0. Two flags hold back the background work meanwhile:
 * _isEntering stops the look at the player's own page, and _isSyncPaused the periodic fetch.
 * Whoever raises one must lower it on success and on error.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player can do in an alliance, and without one.</summary>
public partial class AllianceServerService
{
    const string Language = "en";

    /// <summary>The alliance gets its first member, and the player an alliance.</summary>
    public void CreateAlliance(AllianceProfile profile, CallbackContainer<AllianceProfile>? callbacks)
    {
        // Create and update send this fixed language, whatever the player's own is.
        var request = new AllianceServerRequest { Language = Language, AllianceName = profile.Name };
        request.SetParams(profile);
        Ask(GameServerEndpoints.CREATE_ALLIANCE, SyncLevel.Regular, request, ThenPerhapsIn(callbacks, reply =>
        {
            // A reply without an alliance counts as a failure, and OnError gets null, so handlers
            // must bear a null error. ThenPerhapsIn has lowered _isEntering by then, so a later
            // tick can still find the new alliance on the player's own page.
            if (reply.Alliance == null)
                callbacks?.OnError?.Invoke(null);
            else
                Join(reply.Alliance, reply.Alliance.Id, callbacks);
        }), CallbackErrorHandling.Ignore);
    }

    /// <param name="change">Writes into a copy of the player's alliance: the alliance itself changes when the server has agreed.</param>
    public void UpdateAllianceProfile(Action<AllianceProfile> change, CallbackContainer<AllianceProfile>? callbacks) =>
        // The server takes all of it at once, and somebody else may have changed the rest a moment ago.
        FetchAllianceProfile(_localAllianceProfileId, new CallbackContainer<AllianceProfile>(own =>
        {
            // The cached object is shared by all who show the alliance, so a refusal must leave it
            // untouched. Whatever change may read or leave alone has to be copied here, or it
            // would hold its default value. The id isn't copied; the request takes it from own.
            var changed = new AllianceProfile { Name = own.Name, Tag = own.Tag, Slogan = own.Slogan, Announcement = own.Announcement, Emblem = own.Emblem, Public = own.Public };
            change(changed);
            var request = new AllianceServerRequest { Language = Language, AllianceId = own.Id };
            request.SetParams(changed);
            Ask(GameServerEndpoints.UPDATE_ALLIANCE, SyncLevel.None, request, Then(callbacks, reply =>
            {
                // From here on it is the cached object again, not the copy. The server has agreed,
                // so Refresh reports success even if its fetch fails.
                Take(reply.Alliance, own);
                Refresh(own, callbacks);
            }), CallbackErrorHandling.Ignore);
        }, callbacks?.OnError, callbacks?.OnRetry), CallbackErrorHandling.LeaveToCaller);

    /// <param name="isInvite">It has asked the player.</param>
    public void JoinAlliance(AllianceProfile profile, CallbackContainer<AllianceProfile>? callbacks, bool isInvite) =>
        Ask(GameServerEndpoints.JOIN_ALLIANCE, SyncLevel.Regular, new AllianceServerRequest { AllianceId = profile.Id }, ThenPerhapsIn(callbacks, reply =>
        {
            if (isInvite)
                _eventContainer.AddInviteAccepted(profile.Id);
            // Join gets the id from the request, so a reply that names no alliance still leads
            // into the right one. CreateAlliance has no such id and must give up there.
            Join(reply.Alliance, profile.Id, callbacks);
        }));

    /// <summary>Whoever leaves last ends the alliance.</summary>
    public void LeaveAlliance(CallbackContainer<AllianceProfile>? callbacks)
    {
        // Taken before the request, because ForgetAlliance sets the local id to 0 and the alliance
        // couldn't be looked up afterwards. It stays null when the player is in none.
        TryGetLocalAllianceProfile(out var left);
        // Keeps the periodic sync from fetching the alliance while the player is leaving it. Both
        // callbacks below lift the pause.
        _isSyncPaused = true;
        Ask(GameServerEndpoints.LEAVE_ALLIANCE, SyncLevel.Regular, new Dictionary<string, string?> { ["successor_user_id"] = null }, new CallbackContainer<AllianceReply>(_ =>
        {
            // The count is from before the player left: with 2, one member remains and the cached
            // profile is read anew; with 1, the alliance is gone and there is nothing to fetch.
            if (left is { MemberCount: > 1 })
                FetchAllianceProfile(left.Id, null, CallbackErrorHandling.LeaveToCaller);
            // Also remembers the id as the former alliance. If the player's page still names
            // alliance 42 after leaving 42, LookAtOwnPage then doesn't take the player back in.
            ForgetAlliance();
            InventoryService?.ClearInventoryById(InventoryId.Alliance);
            _eventContainer.TriggerPlayerLeft();
            _eventContainer.TriggerJobUpdated();
            _isSyncPaused = false;
            // Gives the caller null, since the local id is 0 by now.
            AnswerWithOwnAlliance(callbacks);
        }, error =>
        {
            _isSyncPaused = false;
            callbacks?.OnError?.Invoke(error);
        }, callbacks?.OnRetry));
    }

    public void RejectInvite(AllianceProfile profile, CallbackContainer<AllianceProfile>? callbacks) =>
        Ask(GameServerEndpoints.REJECT_ALLIANCE_INVITE, SyncLevel.None, new AllianceServerRequest { AllianceId = profile.Id }, Then(callbacks, _ =>
        {
            // The invitation goes only when the server has agreed; after an error it stays open.
            // The caller gets the rejected alliance back, not the player's own.
            RemoveInvite(profile);
            _eventContainer.AddInviteRejected(profile.Id);
            callbacks?.OnSuccess?.Invoke(profile);
        }));

    public void SendInvite(string playerId, CallbackContainer<AllianceProfile>? callbacks) => SendInvites([playerId], callbacks);

    /// <summary>
    /// The same list goes into the request and, once the reply is there, into the event, so the
    /// caller shouldn't change it in between.
    /// </summary>
    public void SendInvites(List<string> playerIds, CallbackContainer<AllianceProfile>? callbacks) =>
        Ask(GameServerEndpoints.INVITE_TO_ALLIANCE, SyncLevel.None, new AllianceServerRequest { AllianceInvites = playerIds }, Then(callbacks, _ =>
        {
            AnswerWithOwnAlliance(callbacks);
            _eventContainer.AddInvitesSent(playerIds);
        }));

    public void KickMember(string playerId, CallbackContainer<AllianceProfile>? callbacks) =>
        Ask(GameServerEndpoints.KICK_ALLIANCE_MEMBER, SyncLevel.None, new AllianceServerRequest { UserId = playerId }, Then(callbacks, _ =>
        {
            // If the member is already missing from the list, neither the numbers nor the event
            // are touched, but the caller still gets its success.
            if (TryGetLocalAllianceProfile(out var alliance) && alliance.Members.Remove(playerId, out var member))
            {
                // Counted after the removal: of 30 members 29 are left. SetNumbers takes both
                // values, so the might is handed back as last known.
                alliance.SetNumbers(alliance.Members.Count, alliance.MilitaryMight);
                UserProfileService?.QueueProfileRequest([playerId]);
                _eventContainer.AddMemberRankChanged(member);
            }

            AnswerWithOwnAlliance(callbacks);
        }));

    /// <param name="currentRankId">As the player sees it: somebody else may have been quicker.</param>
    public void PromoteMember(string playerId, long currentRankId, CallbackContainer<AllianceProfile>? callbacks) =>
        ChangeRank(GameServerEndpoints.PROMOTE_ALLIANCE_MEMBER, playerId, currentRankId, callbacks);

    /// <inheritdoc cref="PromoteMember"/>
    public void DemoteMember(string playerId, long currentRankId, CallbackContainer<AllianceProfile>? callbacks) =>
        ChangeRank(GameServerEndpoints.DEMOTE_ALLIANCE_MEMBER, playerId, currentRankId, callbacks);

    public void TransferLeadership(string playerId, CallbackContainer<AllianceProfile>? callbacks) =>
        Ask(GameServerEndpoints.TRANSFER_ALLIANCE_LEADERSHIP, SyncLevel.None, new AllianceServerRequest { UserId = playerId }, Then(callbacks, _ =>
        {
            // Nothing is read from the reply: the new leader follows from playerId alone.
            TakeNewLeader(playerId);
            AnswerWithOwnAlliance(callbacks);
        }));

    public void ContributeResource(long resourceId, long amount, CallbackContainer<AllianceProfile>? callbacks)
    {
        _isSyncPaused = true;
        // The amounts are keyed by resource id as text, so 500 of resource 7 becomes "7" with 500.
        // The invariant culture keeps the key the same on every device.
        var request = new Dictionary<string, Dictionary<string, long>> { ["resources_to_contribute"] = new() { [resourceId.ToString(CultureInfo.InvariantCulture)] = amount } };
        Ask(GameServerEndpoints.CONTRIBUTE_ALLIANCE, SyncLevel.None, request, new CallbackContainer<AllianceReply>(reply =>
        {
            TakeContributions(reply);
            GameService?.ScheduleSyncForNow();
            // Lifted only after the contributions are taken in, so that no periodic fetch starts
            // between the request and its result.
            _isSyncPaused = false;
            AnswerWithOwnAlliance(callbacks);
        }, error =>
        {
            _isSyncPaused = false;

            // What the alliance wants changes with its level, which others may have raised meanwhile.
            FetchAllianceProfile(_localAllianceProfileId, null, CallbackErrorHandling.LeaveToCaller);
            // The fetch above isn't waited for, so the alliance may still be the old one when the
            // caller hears of the error.
            callbacks?.OnError?.Invoke(error);
        }, callbacks?.OnRetry), CallbackErrorHandling.LeaveToCaller);
    }

    public void ChangeDiplomacyStatus(long allianceId, int newDiplomacyStatus, CallbackContainer<AllianceProfile>? callbacks)
    {
        var request = new ChangeDiplomacyRequest { UserId = UserProfileService?.GetLocalUserProfile()?.UserId, TargetAllianceId = allianceId, NewDiplomacyStatus = newDiplomacyStatus };
        Ask(GameServerEndpoints.SET_ALLIANCE_DIPLOMACY_STATUS, SyncLevel.None, request, Then(callbacks, _ =>
        {
            // The number sent to the server is also cast for the local update, so the enum's
            // values must match the server's.
            UpdateDiplomacy(allianceId, (AllianceDiplomacyStatus)newDiplomacyStatus, isUserAction: true);
            AnswerWithOwnAlliance(callbacks);
        }));
    }

    void ChangeRank(string path, string playerId, long currentRankId, CallbackContainer<AllianceProfile>? callbacks)
    {
        // Built here rather than by the other Ask, which would send the request before its timeout
        // could be set.
        var request = Dispatcher.PostToGame(path, SyncLevel.None, new AllianceServerRequest { UserId = playerId, UserCurrentRank = currentRankId });
        request.TimeoutPolicy = RequestTimeoutTolerance.REALLY_REALLY_LONG;
        Ask(request, Then(callbacks, reply =>
        {
            TakeRank(playerId, reply.RankChange);
            AnswerWithOwnAlliance(callbacks);
        }));
    }

    /// <summary>The player is in. Everybody else hears of it once the alliance and its members are known.</summary>
    void Join(Alliance? alliance, long id, CallbackContainer<AllianceProfile>? callbacks)
    {
        // LookAtOwnPage knows only the id and passes null for the alliance; the details then come
        // with Refresh.
        RemoveAllInvites();
        var profile = GetAllianceProfile(id);
        Take(alliance, profile);
        // Must come before the fetch: LookAtOwnPage acts only while the local id is 0, and would
        // otherwise start a second Join on a tick during the wait.
        EnterAlliance(id);
        // Refresh calls OnSuccess after a failed fetch too, so the event and the caller's answer
        // come either way and no error callback is needed.
        Refresh(profile, new CallbackContainer<AllianceProfile>(_ =>
        {
            _eventContainer.TriggerPlayerJoined();
            FetchAllianceJobHelpList(profile, null);
            callbacks?.OnSuccess?.Invoke(profile);
        }, null));
    }

    /// <summary>What the player wanted is done, even if the alliance can't be read just now.</summary>
    void Refresh(AllianceProfile profile, CallbackContainer<AllianceProfile>? callbacks) =>
        FetchAllianceProfile(profile.Id, new CallbackContainer<AllianceProfile>(_ => callbacks?.OnSuccess?.Invoke(profile), _ => callbacks?.OnSuccess?.Invoke(profile)));

    /// <summary>Answers null to whoever is in none.</summary>
    void AnswerWithOwnAlliance(CallbackContainer<AllianceProfile>? callbacks)
    {
        // The profile is also null while the id is set but the alliance isn't cached yet, so
        // success handlers must check for it.
        TryGetLocalAllianceProfile(out var profile);
        callbacks?.OnSuccess?.Invoke(profile!);
    }

    void Ask<T>(string path, SyncLevel syncLevel, T body, CallbackContainer<AllianceReply> callbacks, CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError) =>
        Ask(Dispatcher.PostToGame(path, syncLevel, body), callbacks, errorHandling);

    void Ask(HttpRequest request, CallbackContainer<AllianceReply> callbacks, CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError) =>
        Dispatch(request, callbacks, TakeReply, errorHandling: errorHandling);

    /// <summary>
    /// Asks for all ids in one request. The profiles reach the cache through TakeReply, where the
    /// callbacks find them.
    /// </summary>
    void AskAbout(List<long> ids, CallbackContainer<AllianceReply> callbacks, CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError) =>
        Query(Dispatcher.PostToGame(GameServerEndpoints.GET_ALLIANCES_PUBLIC_INFO, SyncLevel.None, new AllianceServerRequest { AllianceIds = ids }), callbacks, TakeReply, errorHandling: errorHandling);

    /// <summary>
    /// The argument is evaluated first, so the cache is up to date before the reply is put
    /// together. Asked for 5 and 9, with 5 sent and 9 reported missing, the set holds both; an id
    /// in neither list stays out.
    /// </summary>
    AllianceReply TakeReply() => AllianceReply.Take(Models, _dataContainer.UpdateProfileCache(_eventContainer, this));

    /// <summary>Errors go on to the caller.</summary>
    static CallbackContainer<AllianceReply> Then<T>(CallbackContainer<T>? callbacks, OnSuccess<AllianceReply> onReply) => new(onReply, callbacks?.OnError, callbacks?.OnRetry);

    /// <summary>Only a refusal says for sure that the player isn't in: otherwise the player's own page will tell.</summary>
    CallbackContainer<AllianceReply> ThenPerhapsIn(CallbackContainer<AllianceProfile>? callbacks, OnSuccess<AllianceReply> onReply)
    {
        // Raised while the callbacks are built, hence before the request goes out. Only these
        // callbacks lower it, so call this just for a request that is sent at once.
        _isEntering = true;
        return new(reply =>
        {
            _isEntering = false;
            onReply(reply);
        }, error =>
        {
            _isEntering = false;
            // After a timeout, say, the player may be in after all. Whoever left 42 and asked to
            // rejoin it must then be let in when the page names 42, so the former id is dropped.
            // After a refusal it stays, and an old page changes nothing. A null error counts as
            // uncertain.
            if (error?.Type != GSError.ErrorType.SERVER)
                _formerAllianceId = 0;
            callbacks?.OnError?.Invoke(error);
        }, callbacks?.OnRetry);
    }

    /// <summary>
    /// The server reads the names in the attributes; the fields themselves may be renamed freely.
    /// </summary>
    [DataContract]
    struct ChangeDiplomacyRequest
    {
        [DataMember(Name = "user_id")] public string? UserId;
        [DataMember(Name = "target_alliance_id")] public long TargetAllianceId;
        [DataMember(Name = "status")] public int NewDiplomacyStatus;
    }
}
