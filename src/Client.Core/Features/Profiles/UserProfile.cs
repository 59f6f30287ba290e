using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A participant of the game: what the server says of it, and how far the client has got with it. The object stays the same
/// while its values change, so keep it and listen.
/// </summary>
public partial class UserProfile : IUserProfile, IHistoryTracker<IHasMilitaryMight>, IMutableNetworkData, IProtobufMatchUpdate<string>, IDisposable
{
    const string CLOAKED_USER_ID = "CLOAKED";
    const long NoAvatar = -1;
    const int MaxDepth = 6;

    const int ShownAllianceChanges = PlayerAllianceInfo.DirtyFlagsConsts.Tag | PlayerAllianceInfo.DirtyFlagsConsts.Name |
        PlayerAllianceInfo.DirtyFlagsConsts.OwnAlliance | PlayerAllianceInfo.DirtyFlagsConsts.DiplomacyStatus;

    static UserProfile? _hiddenUserProfile;

    long _avatarOverrideID = NoAvatar;
    MilitaryMightContainer _previousMilitaryMight;
    PlayerAllianceInfo? _alliance;
    List<Action> _updatedCallbacks = new();
    int _triggerUpdateEventStackDepth;

    public HubEvent<UserProfile> OnUpdatedEvent;

    /// <summary>The opponent of a battle who kept hidden.</summary>
    public static UserProfile HiddenUserProfile => _hiddenUserProfile ??= new UserProfile
    {
        UserId = CLOAKED_USER_ID, ProfileType = UserProfileDataType.OtherPlayer, Level = 1, FetchStatus = DataStatus.Done
    };

    public UserProfileDataType ProfileType { get; set; }
    public DataStatus FetchStatus { get; private set; }
    public bool IsMuted { get; set; }
    public bool ShouldIgnoreTag { get; set; }
    public Cosmetic? AvatarItem { get; internal set; }
    public Cosmetic? FrameItem { get; internal set; }

    /// <summary>The names of a participant that is no player.</summary>
    public IdRefs IdRefs { get; internal set; }

    /// <summary>The text that names one that is no player.</summary>
    public long LocaId { get; internal set; }

    /// <summary>Plays on another server.</summary>
    public bool IsCrossServerParticipant { get; internal set; }

    /// <summary>False while displays still count up from the earlier power.</summary>
    public bool InitialUpdateComplete { get; internal set; } = true;

    public string MapID => UserId;
    public bool IsFetched => FetchStatus == DataStatus.Done;
    public bool IsLocalPlayer => ProfileType == UserProfileDataType.LocalPlayer;
    public bool IsPlayer => ProfileType is UserProfileDataType.LocalPlayer or UserProfileDataType.OtherPlayer;
    public bool IsNPC => ProfileType == UserProfileDataType.Npc;
    public bool IsMarauder => ProfileType == UserProfileDataType.Marauder;

    /// <summary>Whether the ship is called by the name of a hostile's kind, as those of the trials are.</summary>
    public bool IsNamedAsMarauder => ProfileType is UserProfileDataType.Marauder or UserProfileDataType.ChallengeNpc;
    public bool HasAlliance => AllianceId != 0;
    public bool HasHiddenInformation => UserId == CLOAKED_USER_ID;
    public string Tag => _alliance?.Tag ?? "";
    public long AvatarId => _avatarOverrideID != NoAvatar ? _avatarOverrideID : AvatarItem?.IdRefs.ArtId ?? NoAvatar;
    public long FrameId => FrameItem?.IdRefs.ArtId ?? NoAvatar;

    /// <summary>Runs from one level to the next; empty without both.</summary>
    public IProgressData GetLevelProgress(PlayerXpSpec? userLevelSpec, PlayerXpSpec? nextLevelSpec) =>
        userLevelSpec == null || nextLevelSpec == null || userLevelSpec.XpThreshold == nextLevelSpec.XpThreshold
            ? ProgressData.Zero
            : new ProgressData(Xp, userLevelSpec.XpThreshold, nextLevelSpec.XpThreshold);

    public IHasMilitaryMight PreviousValues => _previousMilitaryMight;

    public ulong MilitaryMightAccessor =>
        InitialUpdateComplete || _previousMilitaryMight == null ? MilitaryMight : _previousMilitaryMight.MilitaryMightAccessor;

    public PlayerAllianceInfo? Alliance
    {
        get => _alliance;
        internal set
        {
            if (ReferenceEquals(_alliance, value))
                return;
            _alliance?.DirtyFlagsObservable.Unsubscribe(OnAllianceUpdated);
            _alliance = value;
            _alliance?.DirtyFlagsObservable.Subscribe(OnAllianceUpdated);
        }
    }

    public void SetFetchStatus(DataStatus value)
    {
        if (FetchStatus == value)
            return;
        FetchStatus = value;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.FETCH_STATUS);
    }

    /// <summary>-1 takes the override back.</summary>
    public void OverrideAvatarID(long avatarId) => _avatarOverrideID = avatarId;

    public void SetAvatarAndFrame(Cosmetic? avatar, Cosmetic? frame)
    {
        (AvatarItem, FrameItem) = (avatar, frame);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.AVATAR);
    }

    public bool IsSameValue(IHasMilitaryMight? otherMilitaryMight) => otherMilitaryMight?.MilitaryMightAccessor == MilitaryMightAccessor;

    public bool IsUpdateable(IProtobufMatchUpdate other) => other is UserProfile profile && profile.UserId == UserId;

    /// <summary>Calls once the profile has been fetched, perhaps at once.</summary>
    public void MakeSureUpdated(Action callback)
    {
        if (IsFetched)
            callback();
        else
            _updatedCallbacks.Add(callback);
    }

    public void Dispose() => Alliance = null;

    /// <summary>The power that the player saw last, from an earlier start of the game.</summary>
    internal void InjectSerialisedValue(ulong serialisedMilitaryMight)
    {
        if (_previousMilitaryMight != null)
        {
            Debug.LogErrorFormat(
                "UserProfile with ID {0} –\u00a0trying to inject power of {1} but the object already exists with value of {2}. Injecting more than once is likely not intended, and is not allowed.",
                UserId, serialisedMilitaryMight, _previousMilitaryMight.MilitaryMightAccessor);
            return;
        }

        _previousMilitaryMight = new MilitaryMightContainer(serialisedMilitaryMight);
        InitialUpdateComplete = false;
    }

    /// <summary>The cosmetics that come next replace the present ones.</summary>
    internal void WillMergeFrom(bool forceUpdate, bool initialUpdateComplete)
    {
        InitialUpdateComplete = initialUpdateComplete;
        if (initialUpdateComplete && forceUpdate && IsLocalPlayer && _previousMilitaryMight != null)
            _previousMilitaryMight.MilitaryMightAccessor = MilitaryMight;
        Cosmetics.Clear();
    }

    /// <returns>False for the profile of somebody else; nothing changes then.</returns>
    internal bool UpdateUserProfileFromJSON(UserProfileJSON userProfile)
    {
        if (UserId != (userProfile.UserId ?? ""))
        {
            Debug.LogErrorFormat("Impossible to update client model: mismatching user id on server model. It's {0}, should be {1}.",
                userProfile.UserId, UserId);
            return false;
        }

        if (IsLocalPlayer && InitialUpdateComplete)
            _previousMilitaryMight = new MilitaryMightContainer(MilitaryMight);

        AllianceId = userProfile.AllianceId;
        BattleRating = unchecked((ulong)userProfile.BattleRating);
        FtueStage = userProfile.FTUEStage;
        Level = userProfile.Level;
        MilitaryMight = unchecked((ulong)userProfile.MilitaryMight);
        Name = userProfile.Name is { } name ? PlainText.OfName(name) : Name;
        Xp = unchecked((ulong)userProfile.XP);
        GameworldId = userProfile.GameworldId;
        SetFetchStatus(DataStatus.Done);
        TriggerUpdateEvent();
        return true;
    }

    /// <summary>Tells everybody what changed since the last time.</summary>
    internal void TriggerUpdateEvent()
    {
        if (_triggerUpdateEventStackDepth >= MaxDepth)
        {
            Debug.LogException("[KV-50563] TriggerUpdateEvent - Potential infinite recursion detected");
            return;
        }

        _triggerUpdateEventStackDepth++;
        try
        {
            OnUpdatedEvent.Raise(this);
            var waiting = _updatedCallbacks;
            _updatedCallbacks = new List<Action>();
            OneByOne.Do(waiting, "when it heard of a profile", static callback => callback());
            DirtyFlagsObservable.TriggerReactiveEvent();
        }
        finally
        {
            _triggerUpdateEventStackDepth--;
        }
    }

    partial void OnConstruction() => DirtyFlagsObservable.SetFlag(-1);

    /// <summary>Fields that are zero aren't merged, but whoever has left an alliance has the id 0.</summary>
    partial void OnMergeFrom(UserProfile other)
    {
        Name = PlainText.OfName(Name);
        Alliance = other.Alliance;
        AllianceId = other.AllianceId;
        SetFetchStatus(other.FetchStatus);
        ProfileType = other.ProfileType;
        (AvatarItem, FrameItem) = (other.AvatarItem, other.FrameItem);
    }

    partial void EqualsClient(UserProfile other, ref bool equals) =>
        equals = ProfileType == other.ProfileType && LocaId == other.LocaId && AvatarId == other.AvatarId;

    void OnAllianceUpdated(int dirtyFlags)
    {
        if ((dirtyFlags & ShownAllianceChanges) == 0)
            return;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.NAME | DirtyFlagsConsts.ALLIANCE_ID);
        TriggerUpdateEvent();
    }

    public partial class DirtyFlagsConsts
    {
        public const int FETCH_STATUS = 2;
        public const int AVATAR = 4;
        public const int Everything = AllGeneratedFields | FETCH_STATUS | AVATAR;
    }
}
