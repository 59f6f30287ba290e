namespace Vantro.Orvex.PlayerProfile;

/// <summary>The page of a player: who they are, what they have done so far, and what can be done about them.</summary>
public class PlayerProfileViewController : ViewController<PlayerProfileDataContext>
{
    static readonly int LocalPlayerHash = NameHash.Of("IsLocalPlayer");

    [Stored] UserProfileWidget _playerInfoWidget;
    [Stored] PlayerBasicStatsWidget _playerBasicStats;
    [Stored] PlayerStatsWidget _playerStats;
    [Stored] PlayerProfileActionsWidget _profileActionsWidget;
    [Stored] PlayerProfileAllianceAreaWidget _profileAllianceWidget;
    [Stored] SemaphoreButtonListener _avatarEditButton;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _utcTime;

    UserProfile? _userProfile;

    protected override void AboutToShow()
    {
        if (CanvasContext?.TargetProfile is not UserProfile profile)
            return;

        _userProfile = profile;
        profile.OnUpdatedEvent += ShowAlliance;
        _playerInfoWidget.Present(this, profile);
        _playerBasicStats.Present(this, profile);
        _playerStats.Present(this, CanvasContext.TargetStats);
        _profileActionsWidget.Present(this, profile);
        ShowAlliance(profile);
        Hear(_avatarEditButton.onClick, ChooseAvatar);
        _animator.SetBoolSafe(LocalPlayerHash, profile.IsLocalPlayer);
        _utcTime.SetTextParameters(DateTimeUtils.UtcNow.ToString(LocaleUtilities.GetCurrentCulture().DateTimeFormat.MonthDayPattern + " HH:mm", LocaleUtilities.GetCurrentCulture()));
    }

    protected override void AboutToHide()
    {
        if (_userProfile == null)
            return;

        _userProfile.OnUpdatedEvent -= ShowAlliance;
        _userProfile = null;
        _playerInfoWidget.Drop();
        _playerBasicStats.Drop();
        _playerStats.Drop();
        _profileActionsWidget.Drop();
        _profileAllianceWidget.Drop();
    }

    static void ChooseAvatar() => SectionID.AvatarSelection.Enter();

    void ShowAlliance(UserProfile profile)
    {
        _profileAllianceWidget.SetServerStatus(LocalPlayer.IsAtHome, UserProfileManager.Instance.IsUserAtHomeServer(profile));
        _profileAllianceWidget.EnableJoinButton = profile.IsLocalPlayer;
        _profileAllianceWidget.Present(this, profile.HasAlliance ? profile.Alliance : null);
    }
}
