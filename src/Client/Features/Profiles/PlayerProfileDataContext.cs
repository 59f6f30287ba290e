namespace Vantro.Orvex.PlayerProfile;

/// <summary>The player whose page is open, with all deeds.</summary>
public class PlayerProfileDataContext : IReactiveObservable
{
    public static class DirtyFlags
    {
        public const int TARGET_PLAYER_PROFILE = 1;
        public const int PLAYER_STATS = 4;
        public const int Everything = TARGET_PLAYER_PROFILE | PLAYER_STATS;
    }

    public PlayerProfileDataContext() => DirtyFlagsObservable.SetFlag(DirtyFlags.Everything);

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public IUserProfile? TargetProfile { get; private set; }

    /// <summary>Null while nobody has asked for them.</summary>
    public IUserStats? TargetStats { get; private set; }

    /// <returns>False when there is nobody to show.</returns>
    public bool SetUserData(IUserProfile? userProfile, IUserStats? userStats)
    {
        if (!ReferenceEquals(userProfile, TargetProfile))
        {
            TargetProfile = userProfile;
            DirtyFlagsObservable.SetFlag(DirtyFlags.TARGET_PLAYER_PROFILE);
        }

        var stats = userStats != null && userStats.UserId == userProfile?.UserId ? userStats : null;
        if (stats == null || !ReferenceEquals(stats, TargetStats))
        {
            TargetStats = stats;
            DirtyFlagsObservable.SetFlag(DirtyFlags.PLAYER_STATS);
        }

        return userProfile != null;
    }
}
