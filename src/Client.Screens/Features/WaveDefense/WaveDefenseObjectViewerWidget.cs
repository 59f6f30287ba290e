using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>A star that players defend together: what comes, what it brings, who gathers, and the one order that fits.</summary>
public partial class WaveDefenseObjectViewerWidget : ObjectViewerBaseWidget
{
    [Stored] protected WaveDefenseLocaleSettings _localeSettings;

    /// <summary>What the panel shows: the look of a place in space.</summary>
    [Stored] long _picture;

    /// <summary>Name and level.</summary>
    [Stored] TextLocalizer _locationNameText;
    [Stored(Optional = true)] BookmarkWidget? _bookmarkWidget;
    [Stored] protected GenericButtonWidget _primaryButton;
    [Stored] protected GenericButtonWidget _secondaryButton;

    /// <summary>Why the button can't be pressed.</summary>
    [Stored] protected TooltipTrigger _primaryButtonTooltipTrigger;
    [Stored] TextLocalizer _levelRangeText;
    [Stored] TextLocalizer _numberOfWavesTextLocalizer;
    [Stored] TextLocalizer _infoLabelText;
    [Stored] protected SimpleTimerWidget _timerWidget;
    [Stored(Optional = true)] ResourceWidget? _ownedAmountWidget;
    [Stored(Optional = true)] GenericButtonWidget? _combatIconsButton;
    [Stored(Optional = true)] GenericButtonWidget? _closeCombatTriangleButton;
    [Stored] GenericButtonWidget _rewardsButton;
    [Stored] GenericButtonWidget _closeRewardsButton;
    [Stored] BaseListContainer _smartScroller;
    [Stored(Optional = true)] ImageSelector? _factionImg;
    [Stored] TextLocalizer _membersCountText;

    protected AnimatorParameterInfo _stateAnimatorParameter;
    AnimatorParameterInfo _showAttackInfoParameter;
    AnimatorParameterInfo _showCombatTriangleParameter;
    AnimatorParameterInfo _showRewardsParameter;

    /// <summary>The player has pressed once, and is told what it costs.</summary>
    bool _displayingAttackInfoMessage;
    bool _displayingCombatTriangle;
    bool _displayingRewards;
    bool _creatingOrJoining;
    protected GalaxyNode _galaxyNode = GalaxyNode.InvalidNode;
    protected UserProfile? _playerProfile;

    protected WaveDefenseData? Data => _galaxyNode.Index < 0 ? null : _galaxyNode.WaveDefenseData;

    /// <summary>How many commanders the panel tells of.</summary>
    protected virtual int MembersCount => Data?.OngoingChallenge?.PlayerFleetsMap.Count ?? 0;

    /// <summary>The player takes part here.</summary>
    bool IsSelf => _playerProfile != null && Data?.IsSelf(_playerProfile.UserId) == true;
    static WaveDefenseManager Waves => WaveDefenseManager.Instance;

    protected override void OnCreated()
    {
        _stateAnimatorParameter = new AnimatorParameterInfo(_animator, "State", rebindAnimator: true);
        _showAttackInfoParameter = new AnimatorParameterInfo(_animator, "ShowAttackInfo", rebindAnimator: true);
        _showCombatTriangleParameter = new AnimatorParameterInfo(_animator, "ShowCombatTriangle", rebindAnimator: true);
        _showRewardsParameter = new AnimatorParameterInfo(_animator, "ShowRewards", rebindAnimator: true);
    }

    public override void Show()
    {
        base.Show();
        _galaxyNode = GalaxyNode.InvalidNode;
        SubscribeEvents();
        _playerProfile = OrvexApp.Service<OrvexServer.Services.UserProfileService>().GetLocalUserProfile();
        if (_playerProfile == null)
            return;

        ContextChanged();
        FetchForWaveDefenseData();
    }

    public override void FleetStateChanged() => ContextChanged();

    public override void ReleaseResources(bool force)
    {
    }

    protected override void OnAboutToReleaseContext()
    {
        WaveDefenseEvents.TriggerObjectViewerClosedEvent();
        Clear();
    }

    /// <summary>A star has no picture of its own: what is to be held there stands for it.</summary>
    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback) => [new UniverseAssetViewerConfig(_picture), new BackgroundAssetViewerConfig(0)];

    protected override IObjectViewerInfo? GetInfoTranslationObject() => _galaxyNode.Index < 0 ? null : _galaxyNode;

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (_creatingOrJoining || CanvasContext.Poi == null)
            return;

        var shown = _galaxyNode;
        _galaxyNode = TryGetSystemGalaxyNode(out var node) ? node : GalaxyNode.InvalidNode;
        if (Data is not { } data)
        {
            Debug.LogError("WaveDefenseObjectViewerWidget :: Can't set context for a null GalaxyNode");
            return;
        }

        HideAttackInfoMessage();
        if (shown.Index < 0 || shown.ID != _galaxyNode.ID)
        {
            // Whoever reads on while fleets come and go isn't disturbed.
            HideCombatTriangle();
            HideRewards();
            UpdateRewardsData(data);
        }

        UpdateSystemName();
        UpdateCoordinatesDisplay();
        _levelRangeText.OrNull()?.SetTextParameters(data.MinLevel, data.MaxLevel);
        UpdateWaveData(data);
        UpdateState();
        if (_ownedAmountWidget != null)
        {
            _ownedAmountWidget.BindDataContext(null, data.ResourceCostData?.Owned!);
            _ownedAmountWidget.RefreshAppearance();
        }

        UpdateCountdownTimer();
        OnChallengeChanged();
    }

    protected override void Clear()
    {
        _galaxyNode = GalaxyNode.InvalidNode;
        ClearContexts();
        _creatingOrJoining = false;
    }

    protected virtual void SubscribeEvents()
    {
        OnClick(_primaryButton, OnPrimaryButtonClick);
        _primaryButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.JoiningWaveDefense);
        OnClick(_secondaryButton, OnSecondaryButtonClick);
        OnClick(_combatIconsButton, ShowCombatTriangle);
        OnClick(_closeCombatTriangleButton, HideCombatTriangle);
        OnClick(_rewardsButton, ShowRewards);
        OnClick(_closeRewardsButton, HideRewards);
        Hear(ref WaveDefenseEvents.ChallengeFetched, OnChallengeChanged);
    }

    protected bool TryGetSystemGalaxyNode(out GalaxyNode node)
    {
        node = GalaxyNode.InvalidNode;
        return CanvasContext.Poi != null && GameWorldManager.Instance.TryGetGalaxyNode(CanvasContext.Poi.ID, out node);
    }

    protected virtual void ShowAttackInfoMessage()
    {
        SetStateWithReference(true, _showAttackInfoParameter, ref _displayingAttackInfoMessage);
        HideCombatTriangle();
        HideRewards();
        UpdateState();
    }

    protected void HideAttackInfoMessage()
    {
        SetStateWithReference(false, _showAttackInfoParameter, ref _displayingAttackInfoMessage);
        UpdateState();
    }

    protected void SetStateWithReference(bool value, AnimatorParameterInfo animatorParameterInfo, ref bool reference)
    {
        reference = value;
        _animator.SetParameter(animatorParameterInfo, value);
    }

    protected void ShowList(AnimatorParameterInfo list, ref bool isShown)
    {
        SetStateWithReference(true, list, ref isShown);
        Hear(ref ScreenManager.ClosingOnBack, CloseListOnBack);
    }

    /// <summary>There is never more than one open.</summary>
    protected virtual bool CloseListOnBack()
    {
        var wasOpen = _displayingCombatTriangle || _displayingRewards;
        HideCombatTriangle();
        HideRewards();
        return wasOpen;
    }

    void ShowCombatTriangle() => ShowList(_showCombatTriangleParameter, ref _displayingCombatTriangle);

    void HideCombatTriangle() => SetStateWithReference(false, _showCombatTriangleParameter, ref _displayingCombatTriangle);

    void ShowRewards() => ShowList(_showRewardsParameter, ref _displayingRewards);

    void HideRewards() => SetStateWithReference(false, _showRewardsParameter, ref _displayingRewards);

    void FetchForWaveDefenseData()
    {
        if (Data == null)
            return;
        SemaphoreManager.RaiseSemaphore(FleetsManager.JoiningWaveDefense);
        Waves.FetchWaveDefenseChallenge(_galaxyNode.ID, new CallbackContainer<bool>(FetchSuccess, null));
    }

    static void FetchSuccess(bool success) => SemaphoreManager.ClearSemaphore(FleetsManager.JoiningWaveDefense);

    void ClearContexts()
    {
        _bookmarkWidget.Drop();
        _timerWidget.ReleaseDataContext();
    }

    void UpdateSystemName()
    {
        _locationNameText.SetTextParameters(LocaleUtilities.Localize(new LocaleTextContext(_localeSettings.EntityTitleContext) { IdentifierParameters = [_galaxyNode.TranslationId ?? 0] }, false, false), _galaxyNode.Level);
        if (_factionImg != null && FactionsManager.Instance.TryGetFaction(FactionIDConsts.WaveDefenseFactionId, out var faction) && faction.RefId != null)
            _factionImg.SetIdentifierParams(faction.RefId.ArtId);
    }

    void UpdateCoordinatesDisplay()
    {
        if (_bookmarkWidget == null)
            return;
        _bookmarkWidget.BindDataContext(DataProvider,
            new Bookmark(new Location(_galaxyNode.Address, _galaxyNode.GalaxyPosition, Vector3.Zero, NodeDepth.Galaxy, 0).ToKeep(), BookmarkLocationType.System));
        _bookmarkWidget.RefreshAppearance();
    }

    void UpdateWaveData(WaveDefenseData data)
    {
        if (data.ChallengeSpec != null)
            _numberOfWavesTextLocalizer.SetTextParameters(data.WavesSpec?.Waves.Count ?? 0);
        Hear(ref data.StatusUpdatedEvent, OnChallengeChanged);
    }

    /// <summary>Lists the rewards in the order of the waves.</summary>
    void UpdateRewardsData(WaveDefenseData data)
    {
        if (data.WaveRewardSpec != null)
            _smartScroller.ClearAndGenerateContents(DataProvider, data.WaveRewardSpec.WaveRewardMap.OrderBy(static entry => entry.Key)
                .Select(static (entry, place) => new WaveRewardContext(place + 1, entry.Value.RewardList)).ToList());
    }

    void UpdateCountdownTimer()
    {
        _timerWidget.ReleaseDataContext();
        var timer = Data is not { ChallengeSpec: { } spec } data ? null
            : data.Status == WaveDefenseStatus.Idle ? new TimerDataContext(spec.CountdownDuration)
            : data.Status == WaveDefenseStatus.FormingParty ? data.OngoingChallenge?.TimerDataContext : null;
        _timerWidget.SetShown(timer != null);
        _timerWidget.BindDataContext(null, timer);
        _timerWidget.RefreshAppearance();
    }

    void UpdateMembersCount()
    {
        _membersCountText.SceneObject.SetActive(Data?.ChallengeSpec != null);
        if (Data?.ChallengeSpec is { } spec)
            _membersCountText.SetTextParameters(MembersCount, spec.MaxPlayers);
    }

    void OnChallengeChanged()
    {
        if (Data == null)
            return;
        UpdateState();
        UpdateCountdownTimer();
        UpdateMembersCount();
    }
}
