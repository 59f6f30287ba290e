using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Knows all players that the game shows. Ask for one by id: the profile is there at once and is filled when the next batch
/// comes back.
/// </summary>
public partial class UserProfileService : GSService, IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
{
    const int NoServer = -1;

    static readonly TimeSpan RequestWaitTime = TimeSpan.FromSeconds(5);
    static readonly TimeSpan CacheTimeout = TimeSpan.FromMinutes(5);
    static readonly TimeSpan AllianceInfoTimeout = TimeSpan.FromMinutes(30);

    readonly UserProfileDataContainer _dataContainer = new(CacheTimeout, AllianceInfoTimeout);
    readonly HashSet<string> _requestedUserIds = new();
    readonly HashSet<string> _requestedPlatformUserIds = new();
    readonly INewFlagsHandler<NewFlagType>? _newFlagsHandler;
    DateTime _lastRequestTime;
    DateTime _lastPlatformRequestTime;
    bool _inProgress;

    public UserProfileService(ServerContext ctx) : base(ctx) =>
        _newFlagsHandler = ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>;

    public bool IsLoadingUserProfiles => _inProgress;

    AllianceServerService? AllianceService => Services.GetService<AllianceServerService>();

    int GameWorldId => Services.GetService<GameWorldService>()?.GameWorldId ?? 0;

    /// <param name="unfetchedName">Stands in until the profile has come.</param>
    /// <param name="crossServerParticipantServerId">-1 for a player of this server.</param>
    public UserProfile? GetUserProfile(string? userID, string? unfetchedName = null, bool forceFetch = false,
        bool isCrossServerParticipant = false, int crossServerParticipantServerId = NoServer)
    {
        if (userID == _ourUserId && _ourUserProfile != null)
            return _ourUserProfile;
        if (string.IsNullOrEmpty(userID))
            return null;

        var isValid = _dataContainer.UserProfiles.TryGetValue(userID, out var profile);
        if (profile == null)
        {
            profile = new UserProfile { UserId = userID, ProfileType = TypeOf(userID) };
            _dataContainer.UserProfiles.CacheValue(userID, profile);
        }

        profile.IsCrossServerParticipant = crossServerParticipantServerId != NoServer;
        if (profile.IsCrossServerParticipant)
            profile.GameworldId = crossServerParticipantServerId;
        var isEnough = isValid && !forceFetch && profile.FetchStatus != DataStatus.Error;
        // Whoever asked for it first may not have known the name.
        if (unfetchedName != null && (!isEnough || !profile.IsFetched && string.IsNullOrEmpty(profile.Name)))
            profile.Name = unfetchedName;
        if (isEnough)
            return profile;

        if (userID != _ourUserId)
        {
            (isCrossServerParticipant ? _requestedPlatformUserIds : _requestedUserIds).Add(userID);
            // Whoever is known stays so until newer values have come.
            if (!profile.IsFetched)
                profile.SetFetchStatus(DataStatus.Loading);
        }

        if (profile.IsLocalPlayer)
            SetOurUserProfile(profile);
        if (profile.AvatarItem == null || profile.FrameItem == null)
            ResolveReferencesToCosmetics(profile);
        return profile;
    }

    public List<UserProfile> GetUserProfiles(List<string> userIDs) => userIDs.Select(id => GetUserProfile(id)).OfType<UserProfile>().ToList();

    public void QueueProfileRequest(IEnumerable<string> userIds) => _requestedUserIds.UnionWith(userIds);

    public void QueuePlatformProfileRequest(IEnumerable<string> userIds) => _requestedPlatformUserIds.UnionWith(userIds);

    /// <summary>Succeeds at once, too, when all profiles are known well enough.</summary>
    public virtual void FetchUserProfiles(List<string> userIds, bool force, CallbackContainer<IList<UserProfile>> callbacks)
    {
        if (!force && _dataContainer.UserProfiles.TryGetValues(userIds, out var known))
            callbacks.OnSuccess?.Invoke(known.Values.ToList());

        Fetch(userIds, received =>
        {
            foreach (var profile in received)
            {
                profile.SetFetchStatus(DataStatus.Done);
                ResolveReferencesToCosmetics(profile);
            }

            MarkMissing(userIds.Except(received.Select(profile => profile.UserId)));
            callbacks.OnSuccess?.Invoke(received);
        }, error =>
        {
            MarkMissing(userIds);
            callbacks.OnError?.Invoke(error);
        });
    }

    /// <summary>Asks only for those that aren't known well enough.</summary>
    /// <param name="isAnew">Asks for all. Without an answer what is known has to do.</param>
    public void FetchUserProfilesData(List<string> userIds, CallbackContainer<List<UserProfile>> callbacks, bool isAnew = false)
    {
        if (userIds == null)
        {
            Debug.LogException("FetchUserProfilesData: userIds are null");
            return;
        }

        var profiles = new List<UserProfile>();
        var missing = new List<string>();
        foreach (var id in userIds)
        {
            // Only the name may be known of a profile that somebody else has asked for.
            if (_dataContainer.UserProfiles.TryGetValue(id, out var profile) && profile.FetchStatus != DataStatus.Loading)
                profiles.Add(profile);
            else
                missing.Add(id);
        }

        if (missing.Count == 0 && !isAnew)
        {
            callbacks?.OnSuccess?.Invoke(profiles);
            return;
        }

        Fetch(isAnew ? userIds : missing, received => callbacks?.OnSuccess?.Invoke([.. profiles.ExceptBy(received.Select(static profile => profile.UserId), static profile => profile.UserId), .. received]),
            error =>
        {
            if (missing.Count == 0)
                callbacks?.OnSuccess?.Invoke(profiles);
            else
                callbacks?.OnError?.Invoke(error);
        });
    }

    public UserProfile CreateNonPlayerUserProfile(string userId, DeployedFleetType fleetType, long locaId) =>
        CreateNonPlayerUserProfile(userId, fleetType switch
        {
            DeployedFleetType.Marauder => UserProfileDataType.Marauder,
            DeployedFleetType.Challenge => UserProfileDataType.ChallengeNpc,
            _ => UserProfileDataType.Npc
        }, locaId);

    public UserProfile CreateNonPlayerUserProfile(string userId, BattleType battleType, long locaId) =>
        CreateNonPlayerUserProfile(userId, battleType == BattleType.PASSIVE_MARAUDER ? UserProfileDataType.Marauder : UserProfileDataType.Npc, locaId);

    public UserProfile CreateNonPlayerUserProfile(string userId, UserProfileDataType profileType, long locaId)
    {
        var profile = new UserProfile
        {
            ProfileType = profileType,
            Level = DeploymentService.ExtractNonPlayerLevel(userId),
            GameworldId = GameWorldId,
            LocaId = locaId,
            IdRefs = new IdRefs { LocaId = locaId }
        };
        profile.SetFetchStatus(DataStatus.Done);
        return profile;
    }

    public void SetCrossServerUserProfile(string userId, string name)
    {
        _dataContainer.UserProfiles.TryGetValue(userId, out var profile);
        if (profile == null)
            return;

        profile.Name = name ?? "";
        profile.SetFetchStatus(string.IsNullOrEmpty(name) ? DataStatus.Error : DataStatus.Done);
    }

    public void ResolveReferencesToCosmetics(UserProfile userData)
    {
        userData.SetAvatarAndFrame(Resolve(CosmeticType.Avatar), Resolve(CosmeticType.Frame));

        Cosmetic? Resolve(CosmeticType type)
        {
            var specs = Services.GetService<SpecService>();
            return userData.Cosmetics.TryGetValue((long)type, out var id) ? specs?.GetCosmetic(id) : specs?.GetDefaultCosmetic(type);
        }
    }

    public bool IsLocalUserAtHomeServer() => IsUserAtHomeServer(GetLocalUserProfile());

    public bool IsUserAtHomeServer(UserProfile? userProfile)
    {
        if (userProfile != null)
            return userProfile.GameworldId == 0 || userProfile.GameworldId == GameWorldId;

        Debug.LogErrorFormat("{0}:: User Profile is null, cannot determine if at home or not", GetType().Name);
        return true;
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type != EntityGroup.Types.Type.UserProfiles)
            return;

        var profiles = UserProfilesResponse.Parser.ParseFrom(entityGroup.Group).UserProfiles;
        if (isPlayerData)
            TakeOwn(profiles);
        else
            TakeOthers(profiles.ToList());
    }

    protected override void Tick()
    {
        var now = DateTimeUtils.UtcNow;
        if (_requestedPlatformUserIds.Count > 0 && _lastPlatformRequestTime + RequestWaitTime < now)
        {
            Services.GetService<PlatformUserProfileService>()?.RequestPlatformPlayerProfiles(Take(_requestedPlatformUserIds));
            _lastPlatformRequestTime = now;
        }

        if (_inProgress || _requestedUserIds.Count == 0 || _lastRequestTime + RequestWaitTime > now)
            return;

        _lastRequestTime = now;
        FetchUserProfiles(Take(_requestedUserIds), false, new CallbackContainer<IList<UserProfile>>(
            static profiles => UserProfileEvents.TriggerUserProfileUpdatedEvent(profiles.AsReadOnly()),
            static error => Debug.LogError(error?.ToString() ?? "")));

        static List<string> Take(HashSet<string> ids)
        {
            var taken = ids.ToList();
            ids.Clear();
            return taken;
        }
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, EntityGroup.Types.Type.UserProfiles);
        Hear(ref AllianceEvents.AllianceJoinedEvent, OnAllianceJoined);
        Hear(ref AllianceEvents.AllianceKickedEvent, OnAllianceLeft);
        Hear(ref AllianceEvents.AllianceLeftEvent, OnAllianceLeft);
        Hear(ref AllianceEvents.AllianceDiplomacyUpdatedEvent, OnAllianceDiplomacyUpdated);
        Hear(ref SystemEvents.DynamicNodesFetchedEvent, OnSystemFetched);
    }

    /// <summary>Whoever is in the system on view may have risen or changed the alliance since they were met.</summary>
    void OnSystemFetched()
    {
        var owners = Services.GetRequiredService<DeploymentService>().GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).Select(static fleet => fleet.User)
            .OfType<UserProfile>().Where(static user => user.ProfileType == UserProfileDataType.OtherPlayer).Select(static user => user.UserId);
        QueueProfileRequest(Services.GetRequiredService<SystemService>().GetActiveSystemStarbases().Select(static starbase => starbase.PlayerId).Union(owners).Where(id => id != _ourUserId));
    }

    UserProfileDataType TypeOf(string userId) => userId == _ourUserId ? UserProfileDataType.LocalPlayer : UserProfileDataType.OtherPlayer;

    void TakeOthers(List<UserProfile> profiles)
    {
        foreach (var profile in profiles)
        {
            profile.ProfileType = TypeOf(profile.UserId);
            profile.SetFetchStatus(DataStatus.Done);
            ResolveReferencesToCosmetics(profile);
            profile.Alliance = profile.HasAlliance ? GetAllianceInfo(profile.AllianceId, false) : null;
        }

        UserProfileDataContainer.UpdateCollection(_dataContainer.UserProfiles, profiles,
            static (held, _) => held.WillMergeFrom(forceUpdate: false, initialUpdateComplete: false),
            static held => held.TriggerUpdateEvent(),
            static added => added.TriggerUpdateEvent());
        _dataContainer.VolatileProfiles = profiles.ConvertAll(KeepLiving);

        UserProfile KeepLiving(UserProfile received)
        {
            _dataContainer.UserProfiles.TryGetValue(received.UserId, out var held);
            if (held == null || held == received)
                return received;
            // Its values have gone over, and it would go on hearing of its alliance.
            received.Dispose();
            return held;
        }
    }

    void MarkMissing(IEnumerable<string> userIds)
    {
        foreach (var id in userIds)
        {
            // One that is known, but old, is found and answered with false.
            _dataContainer.UserProfiles.TryGetValue(id, out var profile);
            if (profile == null)
                continue;
            profile.SetFetchStatus(DataStatus.Error);
            profile.DirtyFlagsObservable.TriggerReactiveEvent();
        }
    }
}
