using System.Collections.Generic;
using System.Globalization;

namespace Vantro.OrvexServer.Services;

/// <summary>The player's own profile, and the power that it had when the game was played last.</summary>
public partial class UserProfileService
{
    const string MilitaryMightUserPrefsKey = "military_might";

    string? _ourUserId;
    UserProfile? _ourUserProfile;
    ulong _cachedSerialisedMilitaryMight;

    public static HubEvent<UserProfile?> OnAboutToSetLocalProfile;

    public bool InitialUpdateComplete
    {
        get => _ourUserProfile?.InitialUpdateComplete == true;
        set
        {
            if (_ourUserProfile != null)
                _ourUserProfile.InitialUpdateComplete = value;
        }
    }

    public ulong SerialisedPlayerMilitaryMight
    {
        get
        {
            if (_cachedSerialisedMilitaryMight == 0)
                ulong.TryParse(UserPrefs.GetString(MilitaryMightUserPrefsKey, "0", true), NumberStyles.None, CultureInfo.InvariantCulture, out _cachedSerialisedMilitaryMight);
            return _cachedSerialisedMilitaryMight;
        }
        set
        {
            if (value == _cachedSerialisedMilitaryMight)
                return;
            _cachedSerialisedMilitaryMight = value;
            UserPrefs.SetString(MilitaryMightUserPrefsKey, value.ToString(CultureInfo.InvariantCulture), true);
        }
    }

    long NewFlagId => TwoLaneHash.Of(_ourUserProfile?.UserId ?? "");

    public void UpdatedSerializedPowerValue()
    {
        if (_ourUserProfile != null)
            SerialisedPlayerMilitaryMight = _ourUserProfile.MilitaryMight;
    }

    /// <summary>Null before the first sync.</summary>
    public UserProfile? GetLocalUserProfile()
    {
        if (_ourUserProfile != null)
        {
            if (_newFlagsHandler?.IsKnown(NewFlagType.UserProfiles, NewFlagId, out _) == false)
                _newFlagsHandler.SetNew(NewFlagType.UserProfiles, NewFlagId, true);
            return _ourUserProfile;
        }

        if (string.IsNullOrEmpty(_ourUserId))
            _ourUserId = Services.GetService<GameService>()?.GetUserId();
        if (string.IsNullOrEmpty(_ourUserId))
        {
            ErrorReporter?.LeaveBreadcrumb("UserProfileService::GetLocalUserProfile - stored ID for user is null");
            return null;
        }

        _dataContainer.UserProfiles.TryGetValue(_ourUserId, out var profile);
        if (profile != null)
            return profile;

        Debug.LogErrorFormat((int)OrvexLogGroups.Services,
            "USER PROFILE SERVICE::GetLocalUserProfile Unable to return local userprofile, not found in cache - Id:{0}", _ourUserId);
        return GetUserProfile(_ourUserId);
    }

    public void SetOurUserProfile(UserProfile? profile)
    {
        OnAboutToSetLocalProfile.Raise(profile);
        _ourUserProfile = profile;
        if (profile == null)
            return;

        profile.ProfileType = UserProfileDataType.LocalPlayer;
        profile.SetFetchStatus(DataStatus.Done);
        _ourUserId = profile.UserId;
        profile.InjectSerialisedValue(SerialisedPlayerMilitaryMight);
    }

    /// <summary>True when the player sees their own profile for the first time.</summary>
    public bool TryMarkUserIDSeen()
    {
        if (_ourUserProfile == null)
        {
            Debug.LogError(
                "UserProfileService::TryMarkUserIDSeen –\u00a0Cannot mark ID as seen as the cached reference to our profile is null! You may be calling this too early.",
                (int)OrvexLogGroups.Services);
            return false;
        }

        if (_newFlagsHandler == null)
            return false;
        if (!_newFlagsHandler.IsKnown(NewFlagType.UserProfiles, NewFlagId, out var isNew))
        {
            _newFlagsHandler.SetNew(NewFlagType.UserProfiles, NewFlagId, true);
            return false;
        }

        if (isNew)
            _newFlagsHandler.ClearNew(NewFlagType.UserProfiles, NewFlagId, true);
        return isNew;
    }

    void TakeOwn(IList<UserProfile> profiles)
    {
        if (profiles.Count != 1)
        {
            Debug.LogErrorFormat("Got {0} profiles down for our own UserProfile - expected 1 only", profiles.Count);
            return;
        }

        var incoming = profiles[0];
        if (incoming.HasAlliance)
            incoming.Alliance = GetAllianceInfo(incoming.AllianceId, false);
        ResolveReferencesToCosmetics(incoming);

        if (_ourUserProfile == null)
        {
            SetOurUserProfile(incoming);
        }
        else if (string.IsNullOrEmpty(_ourUserId) || _ourUserId == incoming.UserId)
        {
            MergeOwn(_ourUserProfile, incoming);
            incoming.Dispose();
        }
        else
        {
            Debug.LogErrorFormat("MISMATCH:: 'our' user profile in response has UserId {0} and the current value of _ourUserId is {1}",
                incoming.UserId, _ourUserId);
            _ourUserProfile.SetFetchStatus(DataStatus.Error);
        }

        if (_ourUserProfile?.HasAlliance == true)
            _ourUserProfile.Alliance?.UpdateOwnAlliance(true);
    }

    void MergeOwn(UserProfile own, UserProfile incoming)
    {
        if (incoming.AllianceId != own.AllianceId)
            own.Alliance?.UpdateOwnAlliance(false);

        var (level, look, figures) = (own.Level, LookOf(own), FiguresOf(own));
        own.WillMergeFrom(forceUpdate: true, InitialUpdateComplete);
        own.MergeFrom(incoming);
        own.ProfileType = UserProfileDataType.LocalPlayer;
        own.SetFetchStatus(DataStatus.Done);
        _ourUserId = incoming.UserId;
        if (InitialUpdateComplete)
            UpdatedSerializedPowerValue();
        if (own.Level != level)
            UserProfileEvents.TriggerLocalUserLevelChangedEvent(own.Level - level);
        // Changed on another device.
        if (LookOf(own) != look)
            UserProfileEvents.TriggerUserProfileUpdatedEvent([own]);
        // Every answer brings the profile, and much on the map listens to it.
        if ((LookOf(own), FiguresOf(own)) != (look, figures))
            own.TriggerUpdateEvent();

        static (string?, Cosmetic?, Cosmetic?) LookOf(UserProfile player) => (player.Name, player.AvatarItem, player.FrameItem);
        static (long, ulong, ulong, long) FiguresOf(UserProfile player) => (player.Level, player.Xp, player.MilitaryMight, player.AllianceId);
    }
}
