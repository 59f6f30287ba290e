namespace Vantro.Client.Core;

/// <summary>Remembers on this device what the player has achieved: levels reached, and battles won against others.</summary>
public class Achievements
{
    const string KeyPrefix = "achievements/";

    static Achievements? _instance;

    UserProfile? _localUserProfile;

    Achievements()
    {
        UserProfileService.OnAboutToSetLocalProfile += OnAboutToSetLocalProfile;
        BattleResultEvents.NewStateChangedEvent += NewStateChangedEventHandler;
    }

    public static void Initialise() => _instance = new Achievements();

    public static bool IsUnlocked(Achievement achievement) => Preferences.GetInt(KeyPrefix + achievement) == 1;

    void OnAboutToSetLocalProfile(UserProfile? localProfile)
    {
        _localUserProfile?.DirtyFlagsObservable.Unsubscribe(UserProfileUpdated);
        _localUserProfile = localProfile;
        _localUserProfile?.DirtyFlagsObservable.Subscribe(UserProfileUpdated);
    }

    void UserProfileUpdated(int flags)
    {
        var level = _localUserProfile?.Level;
        if (level > 4)
            Unlock(Achievement.StrongStart);
        if (level > 9)
            Unlock(Achievement.ShieldsUp);
        if (level > 19)
            Unlock(Achievement.SystemControl);
    }

    static void NewStateChangedEventHandler(IBattleResultHeader resultHeader)
    {
        if (resultHeader.IsPlayerWinner && resultHeader.IsPlayerVersusPlayer)
            Unlock(resultHeader.IsEnemyStarbase ? Achievement.StationKiller : Achievement.Warmonger);
    }

    static void Unlock(Achievement achievement) => Preferences.SetInt(KeyPrefix + achievement, 1);
}
