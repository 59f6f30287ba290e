using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Armadas;

/// <summary>The game's way to armadas: which there are, and whether and how the player may open one.</summary>
public partial class ArmadaManager
{
    /// <summary>Locks the button that opens an armada, until it is there.</summary>
    public const int CreateArmadaCategoryHash = 756334890;

    CachedService<ArmadaService> _service;
    CachedService<StarbaseService> _starbaseService;
    CachedService<SpecService> _specService;

    public static ArmadaManager Instance { get; } = new();

    ArmadaService? Service => _service.Service;
    static ScanningManager Scanning => ScanningManager.Instance;
    static FleetsManager Fleets => FleetsManager.Instance;
    static ChatManager Chat => ChatManager.Instance;

    public List<ArmadaAttack> GetSystemArmadas() => Filled(Service == null ? null : Service.GetSystemArmadas);
    public List<ArmadaAttack> GetAllianceAttackingArmadas() => Filled(Service == null ? null : Service.GetAllianceAttackingArmadas);
    public List<ArmadaAttack> GetAllianceDefendingArmadas() => Filled(Service == null ? null : Service.GetAllianceDefendingArmadas);

    /// <summary>The armada that the player leads.</summary>
    public ArmadaAttack? GetPlayerArmada() => Service?.GetPlayerArmada();

    public ArmadaAttack? GetArmadaWithId(long armadaId) => Service?.GetArmada(armadaId);
    public ArmadaAttack? GetArmadaTargetingFleet(long fleetId) => Service?.GetFirstArmadaTargetingFleet(fleetId);
    public ArmadasConfig? GetArmadasConfig() => SpecManager.Instance.GetArmadasConfig();
    public void ClearAllianceArmadaNewFlag(long armadaId) => Service?.ClearAllianceArmadaNewFlag(armadaId);
    public void RequestAllianceAttackingArmadas(CallbackContainer<int>? callbacks) => Service?.RequestAllianceAttackingArmadas(callbacks);
    public void RequestAllianceDefendingArmadas(CallbackContainer<int>? callbacks) => Service?.RequestAllianceDefendingArmadas(callbacks);

    /// <summary>Finds out how many have joined armadas that are not on view.</summary>
    public void QuickScanArmadaFleets(List<ArmadaAttack> armadas, List<long> fleetIds, CallbackContainer<List<ArmadaAttack>>? callbacks) =>
        Service?.QuickScanArmadaFleets(Fleets.GetSelectedFleetID(), armadas, fleetIds, callbacks);

    public void AddGuaranteedSlotForArmada(ArmadaAttack armadaAttack, long selectedFleetId, CallbackContainer<long>? callbackContainer) =>
        Service?.AddGuaranteedSlotForArmada(armadaAttack, selectedFleetId, callbackContainer);

    public void RemoveGuaranteedSlotForArmada(ArmadaAttack armadaAttack, long selectedFleetId, CallbackContainer<long>? callbackContainer) =>
        Service?.RemoveGuaranteedSlotForArmada(armadaAttack, selectedFleetId, callbackContainer);

    /// <summary>Whether somebody gathers against it, as far as the player can see.</summary>
    public bool IsTargeted(BattleTargetData target) => Service?.IsBattleTargetTargeted(target) == true;

    /// <param name="forceCreate">Also when somebody else's armada has the same target.</param>
    public void CreateArmada(BattleTargetData battleTargetData, CallbackContainer<ArmadaAttack>? callbackContainer, bool forceCreate)
    {
        var isAgainstPlayers = battleTargetData.IsAllianceStarbase || battleTargetData.TargetUser?.ProfileType == UserProfileDataType.OtherPlayer;
        if (isAgainstPlayers && _starbaseService.Service?.PlayerStarbaseData is { Shielded: true } or { IsCeaseFireActive: true })
            Fleets.ShowLoseBubbleMessage(Create, true, () => callbackContainer?.OnError?.Invoke(null), false, FleetsManager.IsThere(battleTargetData));
        else
            Create();

        void Create()
        {
            // Whoever can't pay the way there would call the others for nothing.
            List<ResourceCostData> price = [.. battleTargetData.PlannedCourseToTarget?.TollCost ?? []];
            if (battleTargetData.CreateArmadaCost is { } cost)
                price.Add(cost);
            if (!CostHelperUtility.Pay(price, Send, () => GetRequirementState(battleTargetData) == ArmadaRequirementState.NoError))
                Unlock();
        }

        void Send()
        {
            if (battleTargetData.IsAllianceStarbase)
                Service?.CreateArmadaAgainstASB(battleTargetData.TargetAllianceProfile?.Id ?? 0, battleTargetData.TargetNodeID, callbackContainer, forceCreate);
            else if (battleTargetData.IsStarbase)
                Service?.CreateArmadaAgainstStation(battleTargetData.TargetUserID, battleTargetData.TargetNodeID, callbackContainer, forceCreate);
            else
                Service?.CreateArmadaAgainstFleet(battleTargetData.TargetUid, battleTargetData.TargetID, battleTargetData.TargetNodeID, callbackContainer, forceCreate);
        }
    }

    /// <summary>Begins it at once, for a price.</summary>
    public void InstantStartArmada(ArmadaAttack armadaAttack, ArmadaPveSpec pveSpec)
    {
        if (_specService.Service?.GenerateCost(pveSpec.InstantResourceId, pveSpec.InstantQuantity) is not { } cost || !CostHelperUtility.Pay([cost], Start))
            Unlock();

        void Start() => Service?.RequestArmadaSpeedUp(armadaAttack, new SemaphoreCallbackContainer<ArmadaAttack?>(null, null, CreateArmadaCategoryHash, 0));
    }

    /// <summary>What stands in the player's way to an armada against the target.</summary>
    public ArmadaRequirementState GetRequirementState(BattleTargetData battleTargetData)
    {
        var isAssault = battleTargetData.IsAllianceStarbase;
        if (battleTargetData.PlayerUser is not { HasAlliance: true })
            return ArmadaRequirementState.NoAlliance;
        if (!battleTargetData.HasArmadaBuildingBuilt)
            return ArmadaRequirementState.MissingArmadaBuilding;
        if (battleTargetData.HasActiveArmada)
            return ArmadaRequirementState.HasActiveArmada;
        if (Service is not { } service || service.IsBattleTargetSoloArmadaTargetedByAlliedArmada(battleTargetData))
            return ArmadaRequirementState.SoloArmadaTargetedByAnotherPlayer;
        // Comes before the limit, as the player can join these.
        if (service.IsBattleTargetTargetedByAlliedArmada(battleTargetData))
            return isAssault ? ArmadaRequirementState.ReachedAllianceAssaultsTargetsLimit : ArmadaRequirementState.ReachedAllianceTargetsLimit;
        if (service.IsBattleTargetAtArmadaLimit(battleTargetData))
            return isAssault ? ArmadaRequirementState.ReachedAssaultTargetLimit : ArmadaRequirementState.ReachedArmadaTargetLimit;
        if (service.IsTargetAllianceStarbaseTargetedByAnotherAssault(battleTargetData))
            return ArmadaRequirementState.AllianceStarbaseTargetedByAnotherAssault;
        if (battleTargetData.CreateArmadaCost == null)
            return ArmadaRequirementState.NoArmadaCostFound;
        if (battleTargetData.PlayerFleetData?.CurrentState is FleetState.Warping or FleetState.WarpCharging)
            return isAssault ? ArmadaRequirementState.FleetIsInWarpAssault : ArmadaRequirementState.FleetIsInWarp;
        if (WayPlanner.WayOf(battleTargetData.PlayerFleetData, battleTargetData.PlannedCourseToTarget).FleetObstacle is not (WayObstacle.None or WayObstacle.Fighting))
            return ArmadaRequirementState.FleetCannotSetOff;
        if (battleTargetData.PlannedCourseToTarget is { } course && !CanReachInTime(battleTargetData, course))
            return ArmadaRequirementState.CannotReachTargetInTime;
        if (battleTargetData.PlayerFleetData?.CurrentState == FleetState.Battling)
            return isAssault ? ArmadaRequirementState.FleetIsBattlingAssault : ArmadaRequirementState.FleetIsBattling;
        if (battleTargetData.TargetFleetDeployedData?.CurrentState is DeployedFleetState.PreBattle or DeployedFleetState.Battling
            || DeploymentManager.Instance.GetBesieger(battleTargetData) != null)
            return ArmadaRequirementState.TargetIsFighting;
        if (isAssault)
            return !battleTargetData.HasDeployedAllianceStarbase ? ArmadaRequirementState.AllianceStarbaseNotDeployed
                : battleTargetData.IsLocalPlayerBelowPVPThreshold ? ArmadaRequirementState.PVPLocked
                : battleTargetData.TargetAllianceStarbaseData?.DetailedScanData is { HasTruce: true } ? ArmadaRequirementState.TargetHasTruce : ArmadaRequirementState.NoError;
        return battleTargetData.IsMtaNode ? GetGroupState(battleTargetData) : ArmadaRequirementState.NoError;
    }

    static ArmadaRequirementState GetGroupState(BattleTargetData target) => MultitargetArmadasManager.Instance switch
    {
        var groups when !groups.IsMtaGroupFullySpawned(target.MtaId) => ArmadaRequirementState.MtaGroupNotSpawned,
        var groups when !groups.IsMtaGroupAtFullHealth(target.MtaId) => ArmadaRequirementState.MtaGroupDamaged,
        var groups when groups.IsArmadaAboutToStart(target) => ArmadaRequirementState.MtaAboutToStart,
        _ => ArmadaRequirementState.NoError
    };

    static void Unlock() => SemaphoreManager.ClearSemaphore(CreateArmadaCategoryHash);

    static List<ArmadaAttack> Filled(Action<List<ArmadaAttack>>? fill)
    {
        var armadas = new List<ArmadaAttack>();
        fill?.Invoke(armadas);
        return armadas;
    }

    bool CanReachInTime(BattleTargetData target, CourseData course)
    {
        if (course.PathFinderResult is { } way && way.Result != PathFindResult.Ok)
            return false;
        // Whoever comes last to a gate has only what is left of the others' time.
        var others = target.IsMtaNode ? MultitargetArmadasManager.Instance.GetArmadaAttackForGroup(target.MtaId)?.TimerDataContext : null;
        var wait = others?.RemainingTime.TotalSeconds ?? target.ArmadaCountdownTimer?.TotalDuration.TotalSeconds ?? GetArmadasConfig()?.ArmadaAttackWaitTimer ?? 0;
        return course.TotalDuration < wait - (GetArmadasConfig()?.ArmadaAttackImmunityShieldTimer ?? 0);
    }
}
