namespace Vantro.Orvex.PlayerProfile;

/// <summary>Opens the page of a player, and gets what stands on it.</summary>
public class PlayerProfileManager : MonoSingleton<PlayerProfileManager>
{
    const string NotReady = "We could not initialise PlayerProfileManager";

    CachedService<UserProfileService> _userProfileService;
    CachedService<PlayerStatsService> _playerStatsService;
    PlayerProfileDataContext? _sharedContext;

    /// <summary>The one context of the page, whoever is on it.</summary>
    public PlayerProfileDataContext GetSharedContext() => _sharedContext ??= new PlayerProfileDataContext();

    /// <summary>An empty one for a display of the player's own.</summary>
    public PlayerProfileDataContext GetLocalPlayerContext() => new();

    /// <summary>False for somebody who has no page.</summary>
    public bool ShowPlayerProfile(string? userId) => ShowPlayerProfile(userId, null);

    /// <param name="playerName">Stands there until the profile has come.</param>
    /// <inheritdoc cref="ShowPlayerProfile(string)"/>
    public bool ShowPlayerProfile(string? userId, string? playerName)
    {
        if (_userProfileService.Service is { } profiles)
            return !string.IsNullOrEmpty(userId) && ShowPlayerProfile(profiles.GetUserProfile(userId, playerName));

        Debug.LogError(NotReady);
        return false;
    }

    /// <inheritdoc cref="ShowPlayerProfile(string)"/>
    public bool ShowPlayerProfile(UserProfile? profile) => profile is { IsPlayer: true } && SectionID.PlayerProfile.Enter(profile);

    /// <summary>Asks for them anew each time; what was known last is there at once.</summary>
    public IUserStats? GetPlayerStats(IUserProfile? profile) =>
        string.IsNullOrEmpty(profile?.UserId) ? null : _playerStatsService.Service?.GetPlayerStats(profile.UserId);

    /// <summary>Fetches the profile anew.</summary>
    /// <returns>False when that isn't possible.</returns>
    public bool RefreshProfile(IUserProfile? targetProfile)
    {
        if (_userProfileService.Service is not { } profiles)
        {
            Debug.LogError(NotReady);
            return false;
        }

        if (!string.IsNullOrEmpty(targetProfile?.UserId))
            return ReferenceEquals(profiles.GetUserProfile(targetProfile.UserId, forceFetch: true), targetProfile);

        Debug.LogErrorFormat("[PLAYER PROFILE MANAGER] Impossible to refresh profile: {0} target.", targetProfile == null ? "missing" : "invalid");
        return false;
    }

    /// <summary>False when nobody is ranked by it.</summary>
    public bool ViewLeaderboardForStat(PlayerStatsEntry? statEntry)
    {
        if (statEntry == null || !LeaderboardManager.Instance.TryGetLeaderboard(LeaderboardOf(statEntry.StatId), out var leaderboard))
            return false;

        SectionID.Leaderboard_Details.Enter(leaderboard);
        return true;
    }

    /// <summary>Three statistics are ranked under another id than their own.</summary>
    internal static string LeaderboardOf(string statId) => statId switch
    {
        "7e32ee56b7578251b16cbba732517338178315a0" => "3fcdb730de6656735924fa085dffb74b1954bf19",
        "e3b3dd890680514206d83b4400f3bb2c95065a56" => "3c481369b7918225091d8d9e4c5723a3f741a231",
        "de842c4ebe5f52e385fa80c3bcaff7b6466b9a90" => "83dd9b66ea8b619673bd1dca1355113c33b1c723",
        _ => statId
    };
}
