using System.Collections;
using System.Linq;
namespace Vantro.Orvex.WaveDefense;

/// <summary>Leads the player through a wave defense: there, through its waves, and home with what they brought.</summary>
public partial class WaveDefenseManager : MonoSingleton<WaveDefenseManager>, IClaimableOwner
{
    const long NoSystem = -1;

    /// <summary>What of the HUD is seen where waves come.</summary>
    [Stored] HUDSettings _waveDefenseHUDSettings;
    [Stored] WaveDefenseLocaleSettings _localeSettings;

    /// <summary>Seconds in which the player sees how it ended.</summary>
    [Stored] float _endWaveDefenseDelay = 5;

    /// <summary>Where the rewards may open; elsewhere they wait.</summary>
    [Stored] SectionID[] _validSectionsForRewardDisplay = [];

    CachedService<WaveDefenseService> _waveDefenseService;
    CachedService<GameWorldService> _gameWorldService;
    CachedService<StarbaseService> _starbaseService;
    HUDWaveDefenseContext? _waveDefenseContext;
    SystemLocationContext? _waveDefenseSystemLocationContext;
    Routine? _conclusion;
    bool _creatingOrJoiningWaveDefense;
    bool _isCurrentSectionValidToDisplayRewards;
    WaveDefenseCentralEntityCombat? _combat;

    /// <summary>Null until it has been looked up for the system on view.</summary>
    bool? _isInWaveDefenseSection;

    /// <summary>The player looked at it when its defence ended.</summary>
    bool _wasAtStar;

    public bool IsFeatureDisabled => _waveDefenseService.Service?.IsFeatureDisabled != false;

    /// <summary>Null until there is a map. It comes with that.</summary>
    public WaveDefenseCentralEntityCombat? Combat
    {
        get => _combat;
        set
        {
            _combat = value;
            if (value != null)
                value.Setup(this);
        }
    }

    /// <summary>What the players defend in the system on view.</summary>
    public WaveDefenseCentralEntity? CentralEntity { get; private set; }

    WaveDefenseService Service => _waveDefenseService.Required;
    static SectionManager Sections => Hub.SectionManager;
    static ICoroutine Routines => Hub.Coroutine;
    static DeploymentManager Deployments => DeploymentManager.Instance;

    protected override void OnDestroyed()
    {
        StopListening();
        _waveDefenseContext = null;
    }

    public WaveDefenseData? GetCurrentWaveDefense() => _waveDefenseService.Service?.CurrentWaveDefense;
    public long GetCurrentWaveDefenseSystemId() => GetCurrentWaveDefense()?.Id ?? NoSystem;
    public long GetFirstValidWaveDefenseSystemId() => _waveDefenseService.Service?.GetFirstValidWaveDefenseSystemId() ?? NoSystem;
    public WaveDefenseEndData? GetLastWaveDefenseEndData() => _waveDefenseService.Service?.GetLastWaveDefenseEndData();
    public bool TryGetWaveDefenseData(long systemId, out WaveDefenseData waveDefenseData) => Service.TryGetWaveDefenseData(systemId, out waveDefenseData);

    /// <summary>Gives the same one each time.</summary>
    public HUDWaveDefenseContext GetWaveDefenseHUDContext() => _waveDefenseContext ??= new HUDWaveDefenseContext();

    public bool IsActiveSystemWaveDefense()
    {
        if (Sections.CurrentSection != SectionID.Navigation_System)
            return false;
        if (_isInWaveDefenseSection == null)
            SetIsInWaveDefenseSystem();
        return _isInWaveDefenseSection == true;
    }

    /// <summary>Where the player's wave defense is; it leads nowhere without one.</summary>
    public SystemLocationContext GetWaveDefenseSystemLocationContext()
    {
        _waveDefenseSystemLocationContext ??= new SystemLocationContext();
        if (GetCurrentWaveDefenseSystemId() is >= 0 and var system)
        {
            _waveDefenseSystemLocationContext.SetNodeAddress(new NodeAddress(system));
            _waveDefenseSystemLocationContext.SetTargetBasedOnSection(Sections.CurrentSection);
        }
        else
            _waveDefenseSystemLocationContext.Clear();

        return _waveDefenseSystemLocationContext;
    }

    public WaveDefenseInaccessibleReason IsInWaveDefenseSystemAndCanJoin()
    {
        if (!IsActiveSystemWaveDefense())
            return WaveDefenseInaccessibleReason.NotWaveDefenseOrInvalid;
        if (_creatingOrJoiningWaveDefense)
            return WaveDefenseInaccessibleReason.AlreadyInWaveDefense;
        if (GetCurrentWaveDefense() is not { ChallengeSpec: { } spec } data || !_gameWorldService.Required.IsWaveDefenseSystem(data.Id))
            return WaveDefenseInaccessibleReason.NotWaveDefenseOrInvalid;
        if (data.Status != WaveDefenseStatus.FormingParty)
            return WaveDefenseInaccessibleReason.NotFormingPartyPhase;
        if (LocalPlayer.SelectedFleet is not { IsDeployed: false, User: { } owner } fleet)
            return WaveDefenseInaccessibleReason.FleetNotDockedOrInvalid;
        if (!fleet.CanLaunch)
            return WaveDefenseInaccessibleReason.FleetUnavailable;
        if (GetLocalPlayerFleetsCount() >= spec.FleetsPerPlayer)
            return WaveDefenseInaccessibleReason.NoEmptySlots;
        return data.IsSelf(owner.UserId) ? WaveDefenseInaccessibleReason.None : WaveDefenseInaccessibleReason.NotWaveDefenseOrInvalid;
    }

    public LocaleTextContext? GetInaccessibleLocaleTextForReason(WaveDefenseInaccessibleReason reason) => reason switch
    {
        WaveDefenseInaccessibleReason.NotFormingPartyPhase => _localeSettings.WdInaccessibleNotFormingPartyPhase,
        WaveDefenseInaccessibleReason.FleetNotDockedOrInvalid => _localeSettings.WdInaccessibleFleetDeployed,
        WaveDefenseInaccessibleReason.FleetUnavailable => _localeSettings.WdInaccessibleFleetUnavailable,
        WaveDefenseInaccessibleReason.NoEmptySlots => _localeSettings.WdInaccessibleNoEmptySlots,
        _ => _localeSettings.DefaultInaccesibleSystemTextContext
    };

    /// <summary>Answers 1 when the fleet is there, and 0 when it isn't.</summary>
    public void CreateOrJoinWaveDefense(long systemId, FleetPlayerData fleet, CallbackContainer<int>? callbacks)
    {
        if (!TryGetWaveDefenseData(systemId, out var data))
        {
            Debug.LogErrorFormat("Failed to find the WaveDefense for SystemId {0}", systemId);
            return;
        }

        // Whoever takes part has paid for all ships.
        if (!CostHelperUtility.Pay(data.ResourceCostData == null || data == GetCurrentWaveDefense() ? null : [data.ResourceCostData], Resolve))
        {
            Unlock();
            callbacks?.OnError?.Invoke(null);
        }

        void Resolve()
        {
            _creatingOrJoiningWaveDefense = true;
            SemaphoreManager.RaiseSemaphore(FleetsManager.JoiningWaveDefense);
            Service.CreateOrJoinWaveDefense(systemId, fleet, new CallbackContainer<int>(answer =>
            {
                _creatingOrJoiningWaveDefense = false;
                Unlock();
                if (answer < 0)
                {
                    TellDisabled();
                    callbacks?.OnError?.Invoke(null);
                    return;
                }

                if (answer > 0)
                    TryViewWaveDefenseSystem();
                callbacks?.OnSuccess?.Invoke(answer);
            }, error =>
            {
                _creatingOrJoiningWaveDefense = false;
                Debug.LogError(error);
                callbacks?.OnError?.Invoke(error);
            }));
        }

        static void Unlock() => SemaphoreManager.ClearSemaphore(FleetsManager.JoiningWaveDefense);
    }

    public void StartWaveDefense(CallbackContainer<bool>? callbacks) => Service.StartWaveDefense(callbacks);

    /// <param name="fleetId">Null for all of the player's, which ends the part in it, and is asked first.</param>
    public void LeaveWaveDefense(long? fleetId, CallbackContainer<bool>? callbacks)
    {
        if (fleetId != null && GetLocalPlayerFleetsCount() != 1)
            Service.LeaveWaveDefense(false, fleetId, callbacks);
        else
            MessageUtility.ShowConfirmationPopup(_localeSettings.WaveDefenseLabelContext, _localeSettings.LeavingWaveDefenseWarningContext,
                () => Service.LeaveWaveDefense(true, fleetId, callbacks), () => GetCurrentWaveDefense() is { Status: WaveDefenseStatus.FormingParty });
    }

    public void FetchWaveDefenseChallenge(long systemId, CallbackContainer<bool>? callbacks) => Service.GetWaveDefenseChallenge(systemId, callbacks);

    /// <summary>Leads to the player's fleet there, as soon as the map may be seen.</summary>
    public void TryViewWaveDefenseSystem()
    {
        if (GetCurrentWaveDefenseSystemId() is var system && system < 0)
            Debug.LogError("No Wave Defense System found to navigate to");
        else if (TryGetWaveDefenseData(system, out var data))
            Routines.StartCoroutine(View(data));
    }

    /// <summary>The first one counts until the player looks elsewhere.</summary>
    public void SetWaveDefenseCentralEntity(WaveDefenseCentralEntity entity)
    {
        if (CentralEntity == null)
            CentralEntity = entity;
    }

    /// <summary>The server has paid already. Whoever was at the star goes home from the rewards, the others back.</summary>
    public void TriggerClaim()
    {
        if (_wasAtStar)
            ViewHomeSystem();
        else
            SectionManager.GoBack(force: true);
    }

    public void ViewHomeSystem() =>
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(_starbaseService.Required.GetStarbaseAddress().System), _starbaseService.Required.GetStarbaseCoordinates(), true, true, null);

    public void DisplayFinalRewards()
    {
        _wasAtStar = SectionID.Navigation_System.IsCurrent && SystemManager.Instance.ActiveSystemId == GetLastWaveDefenseEndData()?.SystemId;
        var rewards = SettingsAsset.Create<GenericRewardContext>();
        rewards.SetRewardItems([]);
        rewards.SetClaimAction(null, new object[0], this, ClaimBehaviour.ClaimOnShow);
        SectionID.WaveDefense_Rewards.Enter(rewards);
    }

    protected override void Listen()
    {
        StopListening();
        Sections.OnEnterSection += OnEnterSectionEvenHandler;
        SystemEvents.ActiveSystemChangedEvent += OnActiveSystemChanged;
        WaveDefenseEvents.WaveDefenseStartedEvent += OnWaveDefenseStarted;
        WaveDefenseEvents.WaveDefenseEndedEvent += OnWaveDefenseEnded;
        WaveDefenseEvents.LeftChallengeEventDelegate += OnLeftChallenge;
    }

    void StopListening()
    {
        StopCountingEnemies();
    }

    void SetIsInWaveDefenseSystem()
    {
        StopCountingEnemies();
        var system = SystemManager.Instance.ActiveSystemId;
        if (system == NoSystem)
        {
            _isInWaveDefenseSection = null;
            return;
        }

        _isInWaveDefenseSection = GameWorldManager.Instance.TryGetGalaxyNode(system, out var node) && node.IsWaveDefense;
        if (_isInWaveDefenseSection != true || !SectionID.Navigation_System.IsCurrent)
            return;

        _waveDefenseHUDSettings.SetState();
        CountEnemies();
    }

    IEnumerator View(WaveDefenseData data)
    {
        while (!data.GalaxyNode.Visited)
            yield return null;

        var own = GetAllPlayersFleets().Where(static fleet => fleet.IsLocalPlayer).Select(static fleet => LocalPlayer.FindFleet(fleet.ID)).LastOrDefault(static fleet => fleet != null);

        // Leads to the fleet: from the galaxy the map would otherwise only show the star.
        if (own != null)
            NavigationSectionManager.ChangeNavigationSectionToFleet(own.ID, new NodeAddress(data.Id), own.SystemPosition, false);
        else
            NavigationSectionManager.ChangeNavigationSection(new NodeAddress(data.Id), null, false, false, null);
    }

    void TellDisabled() => MessageBox.Show(_localeSettings.FeatureDisabledMessageBox, static _ => Sections.TriggerDefaultSection());

    /// <summary>Shows how it ended, and then what it brought, wherever the player is by then.</summary>
    IEnumerator ConcludeWaveDefense()
    {
        yield return _endWaveDefenseDelay;
        while (!_isCurrentSectionValidToDisplayRewards || Sections.IsSectionChangeInProgress || DialogueSystem.IsDialogueActive() || TutorialManager.IsBlockingInput)
            yield return null;

        _waveDefenseSystemLocationContext?.Clear();
        DisplayFinalRewards();
        Service.ClearLastWaveDefenseEndDataFlag();
        _conclusion = null;
    }

    void OnActiveSystemChanged(long system)
    {
        SetIsInWaveDefenseSystem();
        if (_isInWaveDefenseSection != true)
            CentralEntity = null;
    }

    void OnWaveDefenseStarted()
    {
        GetWaveDefenseSystemLocationContext().SetIsPulsing(true);
        ForgetEnemiesOfOthers();
    }

    void OnWaveDefenseEnded()
    {
        // Hostiles who got through may still be there, and aren't those of the next defense.
        ForgetEnemies();
        _conclusion ??= Routines.StartCoroutine(ConcludeWaveDefense());
    }

    void OnLeftChallenge()
    {
        _waveDefenseSystemLocationContext?.Clear();
        ForgetEnemies();
        // Whoever has gone elsewhere by then stays there.
        if (_isInWaveDefenseSection == true)
            ViewHomeSystem();
    }

    CheckFeedback OnEnterSectionEvenHandler(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        // A game may begin at each of these.
        if (status.NextSection is SectionID.Starbase_Exterior or SectionID.Starbase_Interior or SectionID.Navigation_Galaxy or SectionID.Navigation_System
            && _waveDefenseService.Service is { Initialized: false } service)
            service.SetupInitialData();
        if (phase != SectionEnterPhases._03_ActivateSection)
            return CheckFeedback.Ignore;

        _isCurrentSectionValidToDisplayRewards = _validSectionsForRewardDisplay.Contains(status.CurrentSection);
        if (status.CurrentSection == SectionID.Navigation_System)
            SetIsInWaveDefenseSystem();
        else
            _isInWaveDefenseSection = false;
        _waveDefenseSystemLocationContext?.SetTargetBasedOnSection(status.CurrentSection);
        return CheckFeedback.Ignore;
    }
}
