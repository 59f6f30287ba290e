using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>
/// Every feature's way to the alliances. The services keep them; this one knows what the player may do in their alliance, leads to its screens, tells their
/// context what has changed, and counts what waits for the player there.
/// </summary>
public partial class AllianceManager : MonoSingleton<AllianceManager>
{
    static readonly AllianceSettings NoRules = new();

    [Stored] AllianceLocaleSettings _allianceLocaleSettings;

    /// <summary>Where the player chooses how the player's alliance stands to another.</summary>
    [Stored] GenericLoadAndShowUI _diplomacyStatusPopupLoadAndShow;
    [Stored] GenericLoadAndShowUI _allianceCardLoadAndShow;

    readonly List<Bundle> _contributionBundles = [];
    readonly AllianceInviteErrorMessageCreator _inviteErrorMessageCreator = new();
    CachedService<AllianceServerService> _allianceServerServiceCache;
    CachedService<AlliancePlatformService> _alliancePlatformServiceCache;
    CachedService<AllianceSettingService> _allianceSettingService;
    CachedService<AllianceMemberService> _allianceMemberService;
    CachedService<UserProfileService> _userProfileService;
    CachedService<InventoryService> _inventoryServiceCached;
    CachedService<JobService> _jobServiceCached;
    CachedService<SpecService> _specServiceCache;
    AllianceSectionContext? _mainContext;

    /// <summary>A gift for whoever is in an alliance for the first time.</summary>
    Bundle? _ftueAllianceChest;
    bool _firstTimeAllianceChestFetched;
    bool _isChatInitialised;

    /// <summary>The player was put out, and may still stand in a room of the alliance.</summary>
    bool _wasPutOut;

    /// <summary>The player's rank has changed, and they may still stand before what it doesn't allow.</summary>
    bool _hasOtherRank;

    /// <summary>The ranks, levels and rights of alliances.</summary>
    public AllianceSettings AllianceSettings => _allianceSettingService.Service?.Settings ?? NoRules;
    public AllianceLocaleSettings Texts => _allianceLocaleSettings;

    /// <summary>What the last search has found.</summary>
    public List<AllianceProfile> MatchingAlliances => _alliancePlatformServiceCache.Service?.MatchingAlliances ?? [];

    /// <summary>Whom the last look for a name has found.</summary>
    public List<UserProfile> LookupPlayers => _alliancePlatformServiceCache.Service?.LookupPlayers ?? [];

    /// <summary>All that lies in the bank. Null before it has come.</summary>
    public List<InventoryItem>? AllianceInventory => _inventoryServiceCached.Service?.AllianceInventory;

    /// <summary>The jobs tell how long the player can't give any more.</summary>
    public List<Job> ContributionCooldown => _jobServiceCached.Service?.GetJobsOfType(JobType.AllianceContributionCooldown, isAllianceJobs: false) ?? [];

    // Null before the login has made the services.
    AllianceServerService? Service => _allianceServerServiceCache.Service;
    static SectionManager Sections => Hub.SectionManager;
    static ChatManager Chat => ChatManager.Instance;

    /// <summary>The one context of all screens of alliances.</summary>
    public T? GetSharedContext<T>() where T : class => (_mainContext ??= AllianceSectionContext.GenerateContext(this)) as T;

    /// <summary>0 when the player is in none.</summary>
    public long GetLocalAllianceProfileId() => Service?.GetLocalAllianceProfileId() ?? 0;

    public bool IsLocalPlayerPartOfAlliance() => GetLocalAllianceProfileId() != 0;

    /// <summary>Null for whoever is in none, and before it has come.</summary>
    public AllianceProfile? GetLocalAllianceProfile() => Service != null && Service.TryGetLocalAllianceProfile(out var profile) ? profile : null;

    /// <summary>Somebody in the player's own alliance.</summary>
    public bool TryGetLocalProfileMember(string? memberId, [NotNullWhen(true)] out AllianceRank? member)
    {
        member = null;
        return Service?.TryGetLocalProfileMember(memberId, out member) == true;
    }

    public bool TryGetAllianceProfile(long profileId, [NotNullWhen(true)] out AllianceProfile? profile)
    {
        profile = null;
        return Service?.TryGetAllianceProfile(profileId, out profile) == true;
    }

    /// <summary>Is there at once and filled later.</summary>
    public AllianceProfile? GetAllianceProfile(long profileId) => Service?.GetAllianceProfile(profileId);

    /// <summary>The alliances that want the player.</summary>
    public bool TryGetInvites([NotNullWhen(true)] out List<AllianceProfile>? invites)
    {
        invites = null;
        return Service?.TryGetInvites(out invites) == true;
    }

    /// <summary>Alliances end at the border of their server: nobody joins one from beyond it, nor makes friends there.</summary>
    public static bool IsOfOwnServer(AllianceProfile alliance) => alliance.GameworldId == 0 || alliance.GameworldId == LocalPlayer.Profile?.GameworldId;

    /// <summary>A closed alliance lets in whom it has invited.</summary>
    public bool LetsIn(AllianceProfile alliance) => alliance.Privacy != AlliancePrivacy.Private || TryGetInvites(out var invites) && invites.Exists(invite => invite.Id == alliance.Id);

    /// <summary>Why nobody new can join it, or null.</summary>
    public LocaleTextContext? ObstacleOfJoining(AllianceProfile alliance) => !LetsIn(alliance) ? Texts.AlliancePrivateLongContext : alliance.IsFull ? Texts.AllianceFullLongContext : null;

    /// <summary>Why the player can't invite somebody, or null.</summary>
    public LocaleTextContext? ObstacleOfInviting(UserProfile player) => GetLocalAllianceProfile() is not { } own ? Texts.UserIsNotInAllianceTooltip
        : player.HasAlliance ? Texts.PlayerIsAlreadyInAllianceTooltipContext
        : UserProfileManager.Instance.IsPlayerAServerRival(player) ? Texts.PlayerIsOfOtherServerTooltipContext
        : !HasPermissionToPerformAction(AlliancePermission.AddUser) ? Texts.NoPermissionToInviteTooltipContext
        : own.IsFull ? Texts.AllianceIsFullTooltipContext : null;

    public AllianceJobHolder? GetLocalAllianceJobs() => GetLocalAllianceProfile()?.Jobs;
    public bool IsJobTypeAllowed(JobType jobType) => GetLocalAllianceJobs()?.IsJobTypeAllowed(jobType) == true;
    public bool IsJobIDinAskHelpList(string jobID) => GetLocalAllianceJobs()?.IsJobInHelpList(jobID) == true;
    public bool IsLocalUserInUserHelpers(string jobID) => GetLocalAllianceJobs()?.IsUserInHelperList(jobID) == true;

    /// <summary>Alliances that are friends or enemies. Null for whoever is in none.</summary>
    public List<AllianceProfile>? GetLocalAllianceDiplomacyList() => GetLocalAllianceProfile()?.AlliancesWithDiplomacy;

    /// <summary>How the local player's alliance stands to that one, as its profile has it.</summary>
    public bool TryGetAllianceDiplomacyStatus(long allianceId, [NotNullWhen(true)] out AllianceProfile? allianceProfile)
    {
        allianceProfile = GetLocalAllianceDiplomacyList()?.Find(alliance => alliance.Id == allianceId);
        return allianceProfile != null;
    }

    /// <summary>Null before the static data has come.</summary>
    public AllianceConfig? GetAllianceConfig() => _specServiceCache.Service?.GetAllianceConfig();
    public int GetMaximumAllianceLevel() => AllianceSettings.GetMaximumAllianceLevel();
    public AllianceLevelSpec? GetLevelDetail(int level) => Service?.GetLevelDetail(level);

    /// <summary>Whether the player's rank allows this. The server checks it again.</summary>
    public bool HasPermissionToPerformAction(AlliancePermission permission) =>
        GetLocalAllianceProfile()?.LocalPlayer is { } player && AllianceSettings.HasPermissions(player.RankId, permission);

    /// <summary>Never in the alliance of others; always for whoever leads the player's.</summary>
    public bool HasPermissionToPerformAction(AlliancePermission permission, AllianceProfile? profile) =>
        profile != null && profile.Id == GetLocalAllianceProfileId() && (HasPermissionToPerformAction(permission) || profile.IsLeader);

    /// <summary>Whether the player's rank is enough for a section; most need none.</summary>
    public bool MayEnter(SectionID section) => !FindForbidden().Exists(right => right.Section == section);

    public bool HasPermissionToManageMembers() => HasPermissionToPerformAction(AlliancePermission.Demote) || HasPermissionToPerformAction(AlliancePermission.Promote)
        || HasPermissionToPerformAction(AlliancePermission.RemoveUser) || HasPermissionToPerformAction(AlliancePermission.TransferLeader);

    /// <summary>Everybody may ask; the server has the last word.</summary>
    public int GetMinimumLevelToCreateAlliance() => 0;
    public bool CanCreateAlliance() => _userProfileService.Service?.GetLocalUserProfile() is not { } player || player.Level >= GetMinimumLevelToCreateAlliance();

    /// <summary>One more alliance can be named friend or enemy.</summary>
    public bool IsBelowDiplomaticAlliancesLimit() => (GetLocalAllianceDiplomacyList()?.Count ?? 0) < (GetAllianceConfig()?.MaximumDiplomaticRelationshipSlots ?? 0);

    /// <summary>Crates for the player: the gift for newcomers, and those that giving has earned. The list is used again at the next call.</summary>
    public List<Bundle> GetContributionBundles()
    {
        _contributionBundles.Clear();
        if (_ftueAllianceChest != null)
            _contributionBundles.Add(_ftueAllianceChest);
        _contributionBundles.AddRange(_alliancePlatformServiceCache.Service?.GetContributionChestBundles() ?? []);
        return _contributionBundles;
    }

    public Bundle? GetCombinedContributionBundle() => _alliancePlatformServiceCache.Service?.GetCombinedContributionChestBundle();
    public bool HasFirstTimeAllianceChest() => _ftueAllianceChest != null;
    public bool IsAllianceBundleAvailable(Bundle bundle) => (ShopCategory)bundle.Category == ShopCategory.Alliances && bundle.CanBePurchased();
    public bool HasContributionCooldown() => ContributionCooldown.Count > 0;

    protected override void Listen()
    {
        Sections.OnEnterSection += OnEnterSection;
        Sections.OnSectionChangeCompleted += OnSectionChanged;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        AllianceEvents.AllianceJobsUpdatedEvent += OnJobsUpdated;
        AllianceEvents.LocalAllianceSyncedEvent += OnSynced;
        AllianceEvents.AllianceLeftEvent += OnLeft;
        AllianceEvents.AllianceKickedEvent += OnKicked;
        AllianceEvents.AllianceJoinedEvent += OnJoined;
        AllianceEvents.AllianceInviteUpdatedEvent += OnInvitesUpdated;
        AllianceEvents.AllianceContributedEvent += OnContributed;
        AllianceEvents.AllianceDiplomacyUpdatedEvent += OnDiplomacyUpdated;
        AllianceEvents.AllianceMemberRankChangedEvent += OnMemberRankChanged;
        InventoryEvents.AllianceInventoryUpdatedEvent += OnInventoryUpdated;
        ShopEvents.PurchaseCompletedEvent += OnPurchaseCompleted;
    }

    void OnGameSessionStarted() => Service?.StartSync();

    void OnSynced(AllianceProfile profile)
    {
        if (!_isChatInitialised)
        {
            Chat.ForceSystemUpdate();
            Chat.PrivateMessageReceived += OnMessage;
        }

        _isChatInitialised = true;
        _allianceMemberService.Service?.UpdateData();
        FetchFirstTimeAllianceChest();
        CountAll();
    }

    /// <summary>Whoever has just come greets the others, and is in their lists then.</summary>
    void OnMessage(Message message)
    {
        if (message is { IsAlliance: true, IsAdmin: false } && !TryGetLocalProfileMember(message.SenderId, out _) && IsLocalPlayerPartOfAlliance())
            FetchAllianceProfile(GetLocalAllianceProfileId(), null, CallbackErrorHandling.LeaveToCaller);
    }

    void OnJobsUpdated()
    {
        CountJobs();
        _mainContext?.UpdateHelpRequests();
    }

    void OnJoined(AllianceProfile profile)
    {
        CountAll();

        // In a new alliance its founder would talk to nobody.
        if (profile.MemberCount > 1)
            Announce(Chat.GetAllianceChannelName(profile.Id), Texts.AllianceChatPlayerJoinContext, null);
    }

    void OnLeft()
    {
        if (_mainContext != null)
        {
            (_mainContext.DiplomaticAlliancesList, _mainContext.Armadas) = (null, null);
            (_mainContext.CurrentSortIndex, _mainContext.UntakenAnnouncement) = (0, null);
            _mainContext.ClearForm();
        }

        // What explains a room leads into it.
        Sections.History.Forget(static section => IsRoom(section) || section == SectionID.SlideShowDialog);
        CountAll();
    }

    void OnKicked()
    {
        OnLeft();
        _wasPutOut = true;
        // What the next place shows depends on others, who may hear of it only now.
        MainThread.Post(LeadOut);
    }

    void OnSectionChanged(SectionStatus status) => LeadOut();

    /// <summary>
    /// Nobody stays in rooms of a former alliance, nor before a form that is no longer for their rank. Whoever is on the way there, or reads what they are for, arrives first.
    /// </summary>
    void LeadOut()
    {
        if (!_wasPutOut && !_hasOtherRank || Sections.IsSectionChangeInProgress || SectionID.SlideShowDialog.IsCurrent)
            return;

        var wasPutOut = _wasPutOut;
        _wasPutOut = _hasOtherRank = false;
        if (wasPutOut)
            LeadOutOf(IsRoom);
        else
            CloseForbidden();
    }

    static bool IsRoom(SectionID section) => section == SectionID.Shop_AllianceChests || SectionSceneChangeController.IsAllianceSection(section);

    void CloseForbidden()
    {
        var forbidden = FindForbidden();
        var isAnyOpen = forbidden.Exists(static right => right.Screen.IsShownOrShowing);
        forbidden.FindAll(static right => right.Section == null).ForEach(static dialog => dialog.Screen.Hide());
        LeadOutOf(section => forbidden.Exists(right => right.Section == section));
        if (isAnyOpen)
            UIManager.Instance.ShowTransientBox("alliance_error_6", "shared_common");
    }

    List<AllianceRight> FindForbidden() => Scenes.FindAll<AllianceRight>().FindAll(right => !HasPermissionToPerformAction(right.Permission, GetLocalAllianceProfile()));

    static void LeadOutOf(Predicate<SectionID> isClosed)
    {
        Sections.History.Forget(isClosed);
        if (!isClosed(Sections.CurrentSection))
            return;
        ScreenManager.HideDialogs();
        if (!SectionManager.GoBack(force: true))
            SectionID.Starbase_Interior.Enter();
    }

    void OnInvitesUpdated()
    {
        if (GetSharedContext<AllianceSectionContext>() is { } context)
            context.Invites = TryGetInvites(out var invites) ? invites : null;
        CountInvites();
    }

    void OnContributed(AllianceProfile profile) => _mainContext?.UpdateResourceList();

    void OnDiplomacyUpdated(List<AllianceProfile> alliances, bool isUserAction)
    {
        if (_mainContext != null)
            _mainContext.DiplomaticAlliancesList = GetLocalAllianceDiplomacyList()?.ToList();
    }

    void OnMemberRankChanged(AllianceRank member)
    {
        if (member.UserId != GetLocalAllianceProfile()?.LocalPlayer?.UserId)
            return;
        _mainContext?.UpdateRights();
        _hasOtherRank = true;
        MainThread.Post(LeadOut);
    }

    void OnInventoryUpdated()
    {
        if (_mainContext != null)
            _mainContext.AllianceInventory = AllianceInventory;
        CountChests();
    }

    void OnPurchaseCompleted(Bundle bundle)
    {
        if (bundle != null && bundle.BundleId == _ftueAllianceChest?.BundleId)
            _ftueAllianceChest = null;
        CountChests();
    }

    /// <summary>Big lists are on their way into some sections: the alliance can wait that long.</summary>
    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
            CountAll();
        else
            Service?.PauseSync(phase == SectionEnterPhases._01_PrepareSectionActivation
                && status.NextSection is SectionID.Tournament_Selection or SectionID.Tournament_Detail or SectionID.Leaderboard_General);
        return CheckFeedback.Ignore;
    }

    void FetchFirstTimeAllianceChest()
    {
        if (_firstTimeAllianceChestFetched || _ftueAllianceChest != null)
            return;

        ShopSceneManager.Instance.FetchBundles(CurrencyType.Virtual, ShopCategory.FirstTimeAlliance, new CallbackContainer<List<Bundle>>(bundles =>
        {
            (_firstTimeAllianceChestFetched, _ftueAllianceChest) = (true, bundles.FirstOrDefault());
            CountChests();
        }, null));
    }

    void CountAll()
    {
        CountInvites();
        CountChests();
        CountJobs();
    }

    void CountInvites() => PipType.AlliancesInvites.SetCount(TryGetInvites(out var invites) ? invites.Count : 0);
    void CountChests() => PipType.AlliancesChests.SetCount(IsLocalPlayerPartOfAlliance() ? GetContributionBundles().Count : 0);
    void CountJobs() => PipType.AlliancesJobs.SetCount(GetLocalAllianceProfile()?.GetRequestHelpJobCount() ?? 0);

    /// <summary>Tells the others what the player has done.</summary>
    /// <param name="words">Get the player's name.</param>
    void Announce(string channel, LocaleTextContext words, CallbackContainer<string>? callbacks)
    {
        var notice = new LocaleTextContext(words) { TextParameters = [_userProfileService.Service?.GetLocalUserProfile()?.Name ?? ""] };
        Chat.SendMessage(channel, LocaleUtilities.Localize(notice, false, false), callbacks);
    }
}
