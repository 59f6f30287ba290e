using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Alliances by their ids, and invitations to them.</summary>
public partial class AllianceServerService
{
    const int IsGone = 5;

    static readonly TimeSpan FirstPause = TimeSpan.FromSeconds(1);
    static readonly TimeSpan LongestPause = TimeSpan.FromMinutes(2);

    readonly HashSet<long> _requestedAllianceIds = [];

    /// <summary>Whoever wants an alliance that is being fetched gets the next answer: this one may not know yet what has just been changed.</summary>
    readonly Dictionary<long, List<CallbackContainer<AllianceProfile>?>> _waitingForProfile = [];
    List<AllianceProfile> _invites = [];
    TimeSpan _pause = FirstPause;
    DateTime _nextFetch;

    /// <summary>Is there at once and filled later: whatever is asked for in the same moment travels in one request.</summary>
    /// <param name="unfetchedName">Stands in until the profile has come.</param>
    public AllianceProfile GetAllianceProfile(long allianceId, string? unfetchedName = null)
    {
        if (_dataContainer.TryGetProfile(allianceId, out var known))
            return known;

        var profile = new AllianceProfile { Id = allianceId, Name = unfetchedName ?? "" };
        _dataContainer.AddToProfileCache(profile);
        EnqueueAllianceProfileRequest(allianceId);
        return profile;
    }

    /// <summary>Fetches it anew.</summary>
    public void EnqueueAllianceProfileRequest(long allianceId)
    {
        if (allianceId != 0)
            _requestedAllianceIds.Add(allianceId);
    }

    public bool TryGetAllianceProfile(long allianceId, [NotNullWhen(true)] out AllianceProfile? profile) => _dataContainer.TryGetProfile(allianceId, out profile);

    /// <summary>The known ones, in this order.</summary>
    public bool TryGetAllianceProfiles(List<long> ids, out List<AllianceProfile> profiles) => _dataContainer.TryGetProfiles(ids, out profiles);

    /// <summary>Fetches all that there is about an alliance, with its members.</summary>
    public void FetchAllianceProfile(long allianceId, CallbackContainer<AllianceProfile>? callbacks, CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError)
    {
        if (_waitingForProfile.TryGetValue(allianceId, out var waiting))
        {
            waiting.Add(callbacks);
            return;
        }

        _waitingForProfile[allianceId] = [];
        var isOwn = allianceId == _localAllianceProfileId;
        Ask(GameServerEndpoints.GET_ALLIANCE, SyncLevel.None, new AllianceServerRequest { AllianceId = allianceId }, new CallbackContainer<AllianceReply>(reply =>
        {
            if (reply.Alliance?.Id != allianceId || reply.Members == null)
                Finish(() => callbacks?.OnError?.Invoke(null));
            else
                TakeProfile(reply, isOwn, new CallbackContainer<AllianceProfile>(profile => Finish(() => callbacks?.OnSuccess?.Invoke(profile)), Fail));
        }, Fail, callbacks?.OnRetry), errorHandling);

        void Fail(GSError? error)
        {
            if (error is not { Category: "alliance", Code: IsGone })
            {
                Finish(() => callbacks?.OnError?.Invoke(error));
                return;
            }

            // It has ended, and nobody was left in it to say so.
            if (isOwn && allianceId == _localAllianceProfileId)
                TriggerPlayerKicked();

            // No later answer can say anything else.
            _waitingForProfile.Remove(allianceId, out var others);
            callbacks?.OnError?.Invoke(error);
            others?.AnswerAll(other => other.OnError?.Invoke(error));
        }

        void Finish(Action answer)
        {
            _waitingForProfile.Remove(allianceId, out var next);
            if (next is { Count: > 0 })
                FetchAllianceProfile(allianceId,
                    new CallbackContainer<AllianceProfile>(profile => next.AnswerAll(other => other.OnSuccess?.Invoke(profile)),
                    error => next.AnswerAll(other => other.OnError?.Invoke(error))));
            answer();
        }
    }

    /// <summary>Fetches what everybody may know about these alliances. Those that don't exist are missing in the answer.</summary>
    public void FetchAllianceProfiles(List<long> ids, CallbackContainer<List<AllianceProfile>>? callbacks) =>
        AskAbout(ids, new CallbackContainer<AllianceReply>(_ =>
        {
            TryGetAllianceProfiles(ids, out var profiles);
            callbacks?.OnSuccess?.Invoke(profiles);
        }, callbacks?.OnError, callbacks?.OnRetry));

    /// <summary>The alliances that want the player. The list goes on changing.</summary>
    public bool TryGetInvites(out List<AllianceProfile> invites)
    {
        invites = _invites;
        return true;
    }

    public void RemoveInvite(AllianceProfile profile)
    {
        if (_invites.RemoveAll(invite => invite.Id == profile.Id) > 0)
            _eventContainer.TriggerInviteUpdated();
    }

    public void RemoveAllInvites()
    {
        _invites.Clear();
        _eventContainer.TriggerInviteUpdated();
    }

    void ProcessInvites()
    {
        if (_dataContainer.UpdateInviteCache(_eventContainer))
            ShowInvites([.. _dataContainer.InviteIds]);
    }

    /// <summary>Apart from the look for news, which would allocate each time what this one's callbacks hold.</summary>
    void ShowInvites(List<long> ids)
    {
        _invites.RemoveAll(invite => !ids.Contains(invite.Id));
        _eventContainer.TriggerInviteUpdated();
        if (ids.Count > 0)
            FetchAllianceProfiles(ids, new CallbackContainer<List<AllianceProfile>>(Show, _ => Show(ids.ConvertAll(id => GetAllianceProfile(id)))));

        void Show(List<AllianceProfile> alliances)
        {
            _invites = alliances.FindAll(alliance => _dataContainer.InviteIds.Contains(alliance.Id));
            _eventContainer.TriggerInviteUpdated();
        }
    }

    /// <summary>What the server doesn't answer is asked for again, after ever longer pauses.</summary>
    void FetchRequestedProfiles()
    {
        if (_requestedAllianceIds.Count > 0 && DateTimeUtils.UtcNow >= _nextFetch)
            FetchProfiles([.. _requestedAllianceIds]);
    }

    /// <inheritdoc cref="ShowInvites"/>
    void FetchProfiles(List<long> ids)
    {
        _requestedAllianceIds.Clear();

        // Whoever wants the same ones meanwhile waits for this answer.
        _nextFetch = DateTime.MaxValue;
        AskAbout(ids, new CallbackContainer<AllianceReply>(reply => End(ids, reply.Answered), _ => End(ids, [])), CallbackErrorHandling.Ignore);
    }

    void End(List<long> ids, HashSet<long> answered)
    {
        foreach (var id in ids.Where(answered.Contains))
        {
            if (!TryGetAllianceProfile(id, out var profile))
                continue;
            profile.SetFetchStatus(DataStatus.Done);
            profile.DirtyFlagsObservable.TriggerReactiveEvent();
            UserProfileService?.UpdatePlayerAllianceInfo(profile);
        }

        _requestedAllianceIds.UnionWith(ids.Where(id => !answered.Contains(id)));
        (_nextFetch, _pause) = ids.TrueForAll(answered.Contains) ? (default, FirstPause) : (DateTimeUtils.UtcNow + _pause, _pause * 2 < LongestPause ? _pause * 2 : LongestPause);
    }

    void ForgetRequests()
    {
        _requestedAllianceIds.Clear();
        _waitingForProfile.Clear();
        _invites.Clear();
        (_nextFetch, _pause) = (default, FirstPause);
    }
}
