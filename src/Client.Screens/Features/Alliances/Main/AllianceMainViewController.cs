using System.Collections.Generic;
using Flags = Vantro.Orvex.Alliances.AllianceSectionContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Alliances;

/// <summary>An alliance. The player's own is a house with doors to all that its members do; of any other one sees what everybody may, and can join it.</summary>
public partial class AllianceMainViewController : AllianceSectionViewController<AllianceSectionContext>
{
    static readonly int StateParameter = NameHash.Of("State");
    static readonly int ShowMessage = NameHash.Of("ShowMessage");

    enum State
    {
        Home, CanJoin, Private, Other, OwnAsOthersSeeIt
    }

    [Stored] Animator _animator;
    [Stored] AllianceProfileWidget _facts;
    [Stored] TextLocalizer _notJoinedText;
    [Stored] TextLocalizer _nextRewardText;

    /// <summary>How the player's alliance stands to this one. Hidden for the player's own.</summary>
    [Stored] GenericButtonWidget _diplomacyStatusButton;
    [Stored] TextLocalizer _diplomacyStatusLabel;
    [Stored] ColourSelector _diplomacyStatusColour;

    [Stored] SceneObject _leader;
    [Stored] Button _userProfileButton;
    [Stored] TextLocalizer _allianceLeaderNameText;
    [Stored] FrameAndAvatarWidget _leaderFace;

    [Stored] Button _mightButton;
    [Stored] GenericButtonWidget _editAllianceButton;
    [Stored] GenericButtonWidget _joinButton;
    [Stored] AllianceShowcaseWidget _levelUpShowcase;
    [Stored] AllianceMemberListWidget _allianceMembersList;

    /// <summary>Behind the emblem. Loaded when it is shown: screens wait for whatever their templates name themselves, and this one is downloaded.</summary>
    [Stored] AssetBundleResource _backdrop = new();
    [Stored] SpriteResourceLoader _backdropLoader;

    readonly LocaleTextContext _plain = new("shared_single_value", "shared_common");

    State _state;

    /// <summary>Nothing is known yet of the alliance.</summary>
    bool _isWaiting;

    static AllianceManager Manager => AllianceManager.Instance;

    AllianceProfile? Profile => m_context?.Profile;
    bool IsSelfAlliance => Profile != null && Profile.Id == LocalPlayer.AllianceId && Profile.Id != 0;
    static ChatManager Chat => ChatManager.Instance;
    static AllianceStarbaseManager AllianceStation => AllianceStarbaseManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _userProfileButton.Clicked.Add(() => PlayerProfileManager.Instance.ShowPlayerProfile(Profile!.LeaderUserId));
        _mightButton.Clicked.Add(static () => Manager.ShowAlliancePowerLeaderboard());
        _editAllianceButton.SubscribeToOnClick(() => SectionID.Alliance_EditProfile.Enter(Profile));
        _diplomacyStatusButton.SubscribeToOnClick(() => Manager.ShowDiplomacyStatusPopup(Profile!));
        _joinButton.SubscribeToOnClick(OnJoinButtonClicked);
        _joinButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(AllianceCreateViewController.RequestCategory, AllianceCreateViewController.RequestLock);
        _editAnnouncementButton.SubscribeToOnClick(OnEditAnnouncementClicked);
        _chatButton.Clicked.Add(OnChatButtonClicked);
    }

    protected override void AboutToShow()
    {
        _backdropLoader.Set(_backdrop, true);
        FullRefresh();
        // Only who has seen the bank hears what comes into it.
        Manager.RequestAllianceInventory();
    }

    protected override void AboutToHide()
    {
        StopListening();
        ForgetNow();
        _facts.ReleaseDataContext();
        _allianceMembersList.ReleaseDataContext();
        _levelUpShowcase.ReleaseDataContext();
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextChanged, Flags.ALLIANCE_PROFILE | Flags.LOADING_STATE | Flags.INVITES);
        Hear(ref AllianceEvents.AllianceDiplomacyUpdatedEvent, OnDiplomacyUpdated);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnMemberRankChanged);
        Hear(ref AllianceEvents.LocalAllianceSyncedEvent, OnLocalAllianceSynced);
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, OnBankChanged);
        ListenToNews();
    }

    void OnContextChanged(int flags)
    {
        if (!m_context.IsPreparingData)
            FullRefresh();
    }

    void OnDiplomacyUpdated(List<AllianceProfile> alliances, bool isUserAction) => FullRefresh();
    void OnMemberRankChanged(AllianceRank member) => ShowMembers();

    /// <summary>What members give counts for the next level.</summary>
    void OnBankChanged()
    {
        if (IsSelfAlliance)
            Manager.FetchAllianceProfile(Profile!.Id, null, CallbackErrorHandling.LeaveToCaller);
    }

    void OnLocalAllianceSynced(AllianceProfile profile)
    {
        if (_isWaiting && (Profile == null || Profile.Id == 0 || Profile.Id == profile.Id))
        {
            m_context.Profile = profile;
            FullRefresh();
        }
        else if (IsSelfAlliance)
        {
            ShowProfile();
        }
    }

    void FullRefresh()
    {
        if (m_context is not { IsPreparingData: false })
            return;

        var profile = Profile;
        _isWaiting = profile is null or { IsFetched: false, Members.Count: 0 };
        _animator.SetBoolSafe(ShowMessage, _isWaiting);
        if (profile == null || _isWaiting)
            return;

        _state = ChooseState(profile);
        _animator.SetIntegerSafe(StateParameter, (int)_state);
        _diplomacyStatusButton.SceneObject.SetActive(!IsSelfAlliance && LocalPlayer.HasAlliance && AllianceManager.IsOfOwnServer(profile));
        _diplomacyStatusButton.OverrideInteractable(LocalPlayer.May(AlliancePermission.SetDiplomacy));
        _diplomacyStatusLabel.SceneObject.SetActive(!IsSelfAlliance);
        _diplomacyStatusLabel.SetIdentifierParams((int)profile.DiplomacyStatus);
        _diplomacyStatusColour.SetIdentifierParams((int)profile.DiplomacyStatus);
        var obstacle = Manager.ObstacleOfJoining(profile);
        _joinButton.OverrideInteractable(obstacle == null);
        _notJoinedText.SetContext(obstacle);
        ShowProfile();
        ListenToChat();
    }

    State ChooseState(AllianceProfile profile)
    {
        if (m_context.ShouldUseViewProfileAnim)
            return State.OwnAsOthersSeeIt;
        if (IsSelfAlliance)
            return State.Home;
        if (!LocalPlayer.IsAtHome || !AllianceManager.IsOfOwnServer(profile))
            return State.Other;
        if (!Manager.LetsIn(profile) || profile.IsFull && !LocalPlayer.HasAlliance)
            return State.Private;
        return LocalPlayer.HasAlliance ? State.Other : State.CanJoin;
    }

    /// <summary>What changes with each sync.</summary>
    void ShowProfile()
    {
        var profile = Profile!;
        _editAllianceButton.SceneObject.SetActive(_state == State.Home && Manager.HasPermissionToPerformAction(AlliancePermission.ChangeSettings, profile));
        _facts.BindDataContext(this, profile);
        _facts.RefreshAppearance();

        _leader.SetActive(profile.TryGetMember(profile.LeaderUserId, out var leader));
        if (leader != null)
        {
            _allianceLeaderNameText.SetTextParameters(leader.Name ?? "", leader.Level);
            _leaderFace.BindDataContext(this, new FrameAndAvatarContext(true, leader.FrameItem, leader.AvatarItem, CosmeticType.Unknown));
            _leaderFace.RefreshAppearance();
        }

        ShowAnnouncement();
        ShowLevel(profile);
        ShowNow();
        ShowMembers();
    }

    void ShowLevel(AllianceProfile profile)
    {
        var isLast = profile.Level >= Manager.GetMaximumAllianceLevel();
        _nextRewardText.SceneObject.SetActive(!isLast && _state == State.Home);
        if (!isLast && Manager.GetLevelDetail(profile.Level) is { } level && Manager.GetLevelDetail(profile.Level + 1) is { } next)
            _nextRewardText.SetTextParameters(next.MemberCap - level.MemberCap);
        var progress = new AllianceShowcaseLevelUpContext
        {
            Emblem = profile.Emblem,
            Progression = profile.ContributionProgressData,
            CurrentLevel = profile.Level,
            NextLevel = isLast ? profile.Level : profile.Level + 1
        };

        // The bar follows by itself, and would glide to its place again with each sync.
        if (_levelUpShowcase.Context?.PanelContext != progress)
            _levelUpShowcase.BindDataContext(this, new AllianceShowcaseContext { PanelIndex = AllianceShowcaseContext.ShowcasePanel.LevelUp, PanelContext = progress });
    }

    void ShowMembers()
    {
        _allianceMembersList.BindDataContext(this, new AllianceMemberListWidgetContext { Profile = Profile!, IsMemberPage = true, Sort = AllianceMemberListWidget.SortCriteria.SortByRank });
        _allianceMembersList.RefreshAppearance();
    }
}
