using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Alliances;

/// <summary>
/// The station that an alliance shares: everybody's way to it. It keeps the record up to date, leads to the station and its modules, and decides what
/// a member may do there. What one sees of it stands in a scene of its own, <see cref="AllianceStarbaseStage"/>.
/// </summary>
public partial class AllianceStarbaseManager : MonoSingleton<AllianceStarbaseManager>
{
    /// <summary>The rooms of a second and more stations aren't opened by themselves.</summary>
    static readonly List<long> _moduleIdsToIgnore =
        [ModuleIDConsts.ASBArmOneModuleId, ModuleIDConsts.ASBArmTwoModuleId, ModuleIDConsts.ASBArmThreeModuleId, ModuleIDConsts.ASBArmFourModuleId];

    const string AllianceStarbaseTutorialSeenKey = "AllianceStarbase/TutorialSeen";

    [Stored] AllianceStarbaseLocaleSettings _allianceLocaleSettings;

    /// <summary>What the station is about. The first way there leads through it.</summary>
    [Stored] SlideShowDialogContext _allianceStarbaseSlideShowDialogContext;

    /// <summary>How it is shown what a module's new level has brought to each member.</summary>
    [Stored] GenericRewardContext _specialRewardContext;

    CachedService<AllianceStarbaseService> _allianceStarbaseServiceCache;
    CachedService<ResourcesService> _resourceServiceCache;
    CachedService<JobService> _jobServiceCached;
    CachedService<GameWorldService> _gameWorldServiceCache;
    AllianceStarbaseDataContext? _asbManagerDataContext;

    public static List<long> GetModuleIdsToIgnore => _moduleIdsToIgnore;

    public AllianceStarbaseLocaleSettings Texts => _allianceLocaleSettings;

    /// <summary>Undeployed when there is none.</summary>
    public StarbaseState AllianceStarbaseState => Service?.AllianceStarbaseState ?? StarbaseState.UNDEPLOYED;

    /// <summary>Whether others gather to attack it.</summary>
    public bool IsAllianceStarbaseUnderAttack => ArmadaManager.Instance.GetAllianceDefendingArmadas().Exists(static armada => armada?.Target?.Type == ArmadaTargetType.AllianceStation);

    /// <summary>The alliance gathers to attack the station of another one.</summary>
    public bool IsAllianceAssaulting => ArmadaManager.Instance.GetAllianceAttackingArmadas().Exists(static armada => armada?.Target?.Type == ArmadaTargetType.AllianceStation);

    // Null before the login has made the services.
    AllianceStarbaseService? Service => _allianceStarbaseServiceCache.Service;
    static AllianceProfile? Alliance => LocalPlayer.Alliance;
    static SectionManager Sections => Hub.SectionManager;
    static ICoroutine Routines => Hub.Coroutine;
    static AllianceManager Alliances => AllianceManager.Instance;

    public AllianceStarbaseDataContext GetASBManagerContext() =>
        _asbManagerDataContext = new AllianceStarbaseDataContext(AllianceStarbaseState, GetStarbaseAddress(), GetStarbaseCoordinates(), Hub.JobsManager);

    /// <summary>Makes the context of the core, where everything begins.</summary>
    public AllianceStarbaseModuleDataContext GetBuildASBContext() => new(this, GetModuleData(ModuleIDConsts.ASBOperationsModuleId), Alliance);

    public ModuleData? GetModuleData(long moduleId) => Service?.GetModuleData(moduleId);
    public ModuleData? GetCombatBuildingModuleData() => GetModuleData(ModuleIDConsts.ASBCombatModuleID);
    public List<ModuleData> Modules => Service?.GetAllianceStarbaseDetailedData()?.ModulesList ?? [];
    public AllianceStarbaseConfig? GetAllianceStarbaseConfig() => Service?.AllianceStarbaseConfig;
    public NodeAddress GetStarbaseAddress() => Service?.GetStarbaseAddress() ?? NodeAddress.InvalidAddress;
    public Vector3 GetStarbaseCoordinates() => Service?.GetStarbaseCoordinates() ?? Vector3.Zero;

    /// <summary>All look the same from afar. Null when the server hasn't said how.</summary>
    public AssetViewerConfig[]? GetPicture() =>
        GetAllianceStarbaseConfig()?.SystemIdRefs is { ArtId: not -1 and var art } ? [new BackgroundAssetViewerConfig(0), new ShipAssetViewerConfig(art, null)] : null;

    public bool HasAllianceStarbaseInfo() => Service?.HasAllianceStarbaseInfo() == true;
    public bool HasAllianceStarbase() => Service?.HasAllianceStarbase() == true;

    /// <summary>Stars to which it could be towed, the nearest first.</summary>
    public IReadOnlyList<long> FreeMoorings => Service?.FreeMoorings ?? [];

    /// <summary>Seconds until the station can be moved again.</summary>
    public double RemainingRelocationCooldown() => Service?.RemainingRelocationCooldown() ?? 0;

    public ResourceData? GetAllianceStarbaseRelocationCost() => Service?.GetAllianceStarbaseRelocationCost();

    /// <summary>How much of it still fits into the depository.</summary>
    public int GetAvailableResourceAmount(long resourceId) => Service?.GetTotalResourceAmountRemaining(resourceId) ?? 0;

    /// <summary>Says the same; nothing to an alliance without a depository.</summary>
    /// <param name="words">Get the name of the resource and the amount.</param>
    public void ShowRoomFor(long? resourceId, TextLocalizer words)
    {
        var hasRoom = resourceId != null && GetModuleData(ModuleIDConsts.ASBDepositoryModuleID) is { CurrentLevel: > 0 };
        words.SceneObject.SetActive(hasRoom);
        if (!hasRoom)
            return;
        var resource = LocaleUtilities.Localize(new LocaleTextContext("resource_name_{0}", "materials") { IdentifierParameters = [resourceId!] }, false, false);
        var room = GetAvailableResourceAmount(resourceId!.Value);
        words.SetContext(new LocaleTextContext(room > 0 ? "station_room" : "station_full", "alliance_starbase") { TextParameters = [resource, room] });
    }

    /// <summary>How full the module's store is, from 0 to 1.</summary>
    public float GetModuleNormalizedProductionAmount(int moduleId) =>
        Service is { } service && GetModuleData(moduleId)?.ResourceProducerJob is { } store ? Math.Clamp(service.GetInterpolatedResourceCount(moduleId) / (float)Math.Max(1, store.MaxValue), 0, 1) : 0;

    /// <summary>Something waits to be brought to the bank.</summary>
    public bool IsHarvesting() =>
        Service?.GetAllianceStarbaseDetailedData()?.BuiltModules.Values.Any(static module => module.GetActionStatus(ActionType.Harvest).IsSameOrder(ActionStatus.Ready)) == true;

    /// <summary>What lies at the mooring. Null for a station that lies nowhere.</summary>
    public TreeNode? GetAllianceStarbaseDeployedTreeNode() => GetStarbaseAddress() is { System: > 0 } address ? _gameWorldServiceCache.Service?.GetTreeNode(address.NodeID) : null;

    /// <summary>What the bank has of a resource, which may be nothing.</summary>
    /// <returns>False for what the game doesn't know.</returns>
    public bool TryGetAllianceResourceData(long resourceId, [NotNullWhen(true)] out ResourceData? resourceData)
    {
        resourceData = null;
        if (_resourceServiceCache.Service?.GetResourceSpec(resourceId) is not { } spec)
        {
            Debug.LogErrorFormat("Unable to find resource with ID {0}! ", resourceId);
            return false;
        }

        var held = Alliance == null ? null : Alliances.AllianceInventory?.Find(item => item.ResourceData?.ID == resourceId);
        resourceData = new ResourceData(spec, held?.Count ?? 0);
        return true;
    }

    /// <summary>Asks for all that others may have changed.</summary>
    public void GetAllianceStarbaseInfo(CallbackContainer<int>? callbacks)
    {
        if (Alliance is not { } alliance || Service is not { } service)
        {
            Debug.LogError("AllianceProfile or AllianceStarbaseData can't be null for GetAllianceStarbaseInfo");
            return;
        }

        service.GetAllianceStarbaseInfo(alliance.Id, new CallbackContainer<int>(value =>
        {
            UpdateStationVisuals();
            callbacks?.OnSuccess?.Invoke(value);
        }, callbacks?.OnError));
    }

    protected override void OnUpdate() => _asbManagerDataContext?.DirtyFlagsObservable.TriggerReactiveEvent();

    protected override void OnFocused(bool focused)
    {
        if (focused && Alliance != null && HasAllianceStarbase())
            GetAllianceStarbaseInfo(null);
    }

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        AllianceEvents.LocalAllianceSyncedEvent += OnAllianceSynced;
        AllianceEvents.AllianceJoinedEvent += OnAllianceSynced;
        AllianceEvents.AllianceStarbaseRelocate += OnRelocated;
        AllianceEvents.AllianceModulesUpdatedEvent += OnModulesUpdated;
        AllianceEvents.AllianceStarbaseBuiltEvent += UpdateStationVisuals;
        AllianceEvents.AllianceLeftEvent += UnloadStarbaseVisuals;
        AllianceEvents.AllianceKickedEvent += UnloadStarbaseVisuals;
        ModuleData.OnModuleDataStateChanged += OnModuleDataStateChanged;
        ModuleData.OnModuleUpgradedStatic += ShowRewards;
    }

    void OnGameSessionStarted()
    {
        if (Alliance != null)
            GetAllianceStarbaseInfo(null);
    }

    /// <summary>The alliance is told anew all the time; its station tells of itself.</summary>
    void OnAllianceSynced(AllianceProfile profile)
    {
        if (Alliance != null && !HasAllianceStarbaseInfo())
            GetAllianceStarbaseInfo(null);
    }

    /// <summary>Whoever has just come in hears of all levels at once, and has had what they brought.</summary>
    void ShowRewards(ModuleData module)
    {
        if (module is { IsAllianceModule: true, PreviousLevel: > 0 } && ModuleRewards.Of(module, _specialRewardContext) is { } rewards)
            UIManager.Instance.ShowAnimatedRewards(rewards);
    }

    void OnModulesUpdated() => Routines.StartCoroutine(UpdateStationVisualsSoon());

    void OnRelocated(OrvexServer.Models.Starbase starbase)
    {
        _asbManagerDataContext?.UpdateStarbaseState(starbase.State);
        _asbManagerDataContext?.UpdateStarbaseAddress(starbase.Address ?? NodeAddress.InvalidAddress);
    }
}
