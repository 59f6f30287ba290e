using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

/// <summary>The game's way to all fleets in space. It asks the player before an order costs a fleet its place in an armada.</summary>
public class DeploymentManager : MonoSingleton<DeploymentManager>
{
    const int Declined = 0;
    const int AnyLevel = -1;

    [Stored] NavigationLocaleSettings _navigationLocaleSettings;

    CachedService<DeploymentService> _cachedService;
    CachedService<ResearchService> _researchService;

    static FleetsManager Fleets => FleetsManager.Instance;

    public FleetDeployedData? GetDeployedFleet(long fleetID) => _cachedService.Required.GetDeployedFleet(fleetID);
    public IReadOnlyCollection<FleetDeployedData> GetDeployedFleets(DeployedFleetScope scope) => _cachedService.Required.GetDeployedFleets(scope);
    public DeployedFleetType GetFleetType(long dataTargetId) => _cachedService.Required.GetFleetType(dataTargetId);
    public int CalculateFleetTotalPower(long targetFleetId) => _cachedService.Required.CalculateFleetTotalPower(targetFleetId);
    public bool RequestDeleteStaleFleet(FleetDeployedData? deployedFleetData) => _cachedService.Required.RequestDeleteStaleFleet(deployedFleetData);

    public FleetComparisonData CompareFleetData(FleetPlayerData playerFleet, FleetDeployedData targetFleet) =>
        _cachedService.Required.CompareFleetData(playerFleet, targetFleet);

    public FleetDeployedData GenerateFleetDeployedDataAndUpdateRatings(IDeployedFleet deployedFleet) =>
        _cachedService.Required.GenerateFleetDeployedDataAndUpdateRatings(deployedFleet);

    /// <summary>Run it to its end; the fleet then has a planned course, whose path tells whether it can be flown.</summary>
    public IEnumerator PlanCourse(FleetPlayerData selectedFleet, NodeAddress targetAddress, Vector3 targetPosition, FleetDeployedData? targetDeployedFleet,
        StarbaseData? starbaseData, AllianceStarbaseData? allianceStarbaseData) =>
        _cachedService.Required.PlanCourse(selectedFleet, targetAddress, targetPosition, targetDeployedFleet, starbaseData, allianceStarbaseData);

    /// <summary>Serves to learn a price or a time: the planned course stays as it is.</summary>
    public IEnumerator CalculateCourse(FleetPlayerData selectedFleet, NodeAddress targetAddress, Vector3 targetPosition) =>
        _cachedService.Required.CalculateCourse(selectedFleet, targetAddress, targetPosition);

    public CourseData? GetPlannedCourse(long id) => _cachedService.Required.GetPlannedCourse(id);
    public bool TryGetPlannedCourse(long id, [NotNullWhen(true)] out CourseData? courseData) => _cachedService.Required.TryGetPlannedCourse(id, out courseData);
    public CourseData? GetCalculatedCourse(long id) => _cachedService.Required.GetCalculatedCourse(id);
    public void RemoveCalculatedCourse(long id) => _cachedService.Required.RemoveCalculatedCourse(id);

    /// <summary>The map takes it away; the fleet keeps it as planned.</summary>
    public void RemoveCourse(CourseData plannedCourseToTarget) => _cachedService.Required.RemoveCourse(plannedCourseToTarget);

    /// <inheritdoc cref="DeploymentService.SetCourseRequest"/>
    public void SetCourseRequest(long fleetId, long targetNode, PlanetSlotsConfig.Types.Slot? target, TargetAction action, object? actionId,
        CallbackContainer<int>? callbackContainer, bool isInstant) =>
        _cachedService.Required.SetCourseRequest(fleetId, targetNode, target, action, actionId, callbackContainer, isInstant);

    public void SetTowRequest(long towedFleetId, long towingFleetId, CallbackContainer<int>? callbackContainer) =>
        _cachedService.Required.SetTowRequest(towedFleetId, towingFleetId, callbackContainer);

    public void DeployFleet(long id, CallbackContainer<int>? callbackContainer) => _cachedService.Required.DeployFleet(id, callbackContainer);

    public bool HasInstantWarpAbility(FleetPlayerData selectedFleet) => _cachedService.Required.HasInstantWarpAbility(selectedFleet);
    public bool HasTowingAbility(FleetPlayerData selectedFleet) => _cachedService.Required.HasTowingAbility(selectedFleet);
    public bool CanTow(FleetPlayerData towingFleet) => _cachedService.Required.CanTow(towingFleet);
    public bool CanBeTowed(FleetPlayerData towedFleet, FleetPlayerData towingFleet) => _cachedService.Required.CanBeTowed(towedFleet, towingFleet);
    public bool CanBeSupported(FleetDeployedData supportedFleet, FleetPlayerData supportingFleet) => _cachedService.Required.CanBeSupported(supportedFleet, supportingFleet);

    public ResourceCostData? GetInstantWarpCostData(FleetPlayerData fleetPlayerData, float warpDistance) =>
        _cachedService.Required.GetInstantWarpCostData(fleetPlayerData, warpDistance);

    public ResourceCostData? GetTowCostData(FleetPlayerData fleetPlayerData, float warpDistance) =>
        _cachedService.Required.GetTowCostData(fleetPlayerData, warpDistance);

    /// <summary>Whether the player has researched it. A drive that names no project can do it from the start.</summary>
    public bool IsTowingUnlocked(FleetPlayerData selectedFleet)
    {
        if (selectedFleet.Ship?.Parts?[ComponentType.Warp]?.WarpSpec?.TowingSpec is not { } towing)
            return false;

        var (researched, maximum) = (0, 0);
        if (towing.UnlockResearchId != 0)
            _researchService.Required.GetResearchLevel(towing.UnlockResearchId, ref researched, ref maximum);
        return towing.UnlockResearchId == 0 || researched > 0;
    }

    /// <summary>Success brings 1 when the order went ahead, and 0 when the player thought better of it.</summary>
    public void RecallFleet(long fleetId, bool isInWaveDefense, CallbackContainer<int>? callbackContainer)
    {
        if (isInWaveDefense)
            LeaveWaveDefense(fleetId, callbackContainer);
        else if (ListLostCounters(fleetId) is { Length: > 0 } counters)
            AskAboutCounters(fleetId, counters, () => Recall(fleetId, callbackContainer), () => callbackContainer?.OnSuccess?.Invoke(Declined));
        else
            Recall(fleetId, callbackContainer);
    }

    /// <inheritdoc cref="RecallFleet"/>
    public void CancelWarp(long fleetId, CallbackContainer<int>? callbackContainer) => PerformFleetActionWithConfirmation(fleetId,
        () => _cachedService.Required.CancelWarp(fleetId, callbackContainer), () => callbackContainer?.OnSuccess?.Invoke(Declined), false);

    /// <inheritdoc cref="RecallFleet"/>
    public void EmergencyStop(long fleetID, CallbackContainer<int>? callbackContainer) => PerformFleetActionWithConfirmation(fleetID,
        () => _cachedService.Required.EmergencyStop(fleetID, callbackContainer), () => callbackContainer?.OnSuccess?.Invoke(Declined), false);

    /// <summary>Asks the player when the order takes the fleet out of an armada.</summary>
    public void PerformFleetActionWithConfirmation(long fleetId, Action success, Action? declined, bool isRecall)
    {
        var fleet = Fleets.GetPlayerFleetDataById(fleetId);
        if (fleet?.ArmadaAttack is not { } armada || QuestionFor(fleet, armada.Target?.Type == ArmadaTargetType.AllianceStation, isRecall) is not { } question)
        {
            success();
            return;
        }

        // Nobody can leave an armada that has attacked, or has been called off.
        question.IsStillTrue = () => fleet.ArmadaAttack != null;
        question.Ask(success, declined);
    }

    /// <summary>Null also when the target is no station.</summary>
    public FleetDeployedData? GetBesieger(BattleTargetData target) =>
        target.TargetStarbaseData is { } station ? GetBesieger(station) : target.TargetAllianceStarbaseData is { } common ? GetBesieger(common) : null;

    /// <summary>Who is attacking a player's station. It names nobody, but has flown exactly there, or has gathered beside it with an armada.</summary>
    public FleetDeployedData? GetBesieger(StarbaseData station) => FindBesieger(fleet => fleet.StationOnMap == station.ID
        || fleet.Address.InSameSystem(station.Address) && Vector3.DistanceSquared(fleet.SystemPosition, station.SystemPosition) < 1
        || fleet.LastArmadaAttack?.Target is { Type: ArmadaTargetType.Station, TargetRef: { } target } && target.EntityIdStr == station.PlayerId);

    /// <summary>Who is attacking the station of an alliance. Only armadas do.</summary>
    public FleetDeployedData? GetBesieger(AllianceStarbaseData station) => FindBesieger(fleet => fleet.StationOnMap == station.ID
        || fleet.LastArmadaAttack?.Target is { Type: ArmadaTargetType.AllianceStation, TargetRef: { } target } && target.EntityId == station.AllianceProfile?.Id);

    FleetDeployedData? FindBesieger(Func<FleetDeployedData, bool> isAimedThere) => GetDeployedFleets(DeployedFleetScope.All).FirstOrDefault(fleet =>
        fleet is { CurrentState: DeployedFleetState.PreBattle or DeployedFleetState.Battling, DeployedFleet.ClientBattleOpponentFleetId: null, ActiveArmadaAttack: not { State: ArmadaAttackState.PreBattle } }
        && isAimedThere(fleet));

    /// <summary>The weakest hostile of these levels in the system on view, one that nobody fights if there is any; -1 leaves a side open.</summary>
    public FleetDeployedData? GetMarauder(int minimumLevel, int maximumLevel) => GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
        .Where(fleet => fleet.FleetType == DeployedFleetType.Marauder && fleet.Address.InSameSystem(SystemManager.Instance.ActiveSystemId)
            && (minimumLevel == AnyLevel || fleet.Level >= minimumLevel) && (maximumLevel == AnyLevel || fleet.Level <= maximumLevel))
        .OrderBy(static fleet => fleet.CurrentState == DeployedFleetState.Battling).ThenBy(static fleet => fleet.Level).FirstOrDefault();

    /// <summary>Whom to fight again: the one of a kind in view who is least dangerous to the player's chosen ship. As hostiles keep their holes, that is mostly who won the first fight.</summary>
    public FleetDeployedData? GetPrey(long kind) => GetHostiles(kind).OrderBy(static fleet => fleet.CurrentState == DeployedFleetState.Battling)
        .ThenByDescending(ThreatOf).ThenByDescending(static fleet => fleet.HullDamage).ThenBy(static fleet => fleet.Level).FirstOrDefault();

    /// <summary>Whom to meet first: the strongest of a kind in view who comes close to the player's chosen ship, or else the weakest. Others would hardly be hurt, and win the second fight, too.</summary>
    public FleetDeployedData? GetRival(long kind)
    {
        var rivals = GetHostiles(kind).Where(static fleet => fleet.CurrentState != DeployedFleetState.Battling).OrderBy(static fleet => fleet.Level).ToList();
        return rivals.FindLast(rival => ThreatOf(rival) >= ThreatLevel.Normal) ?? rivals.FirstOrDefault();
    }

    ThreatLevel ThreatOf(FleetDeployedData target) => Fleets.GetSelectedFleetData() is { } own ? CompareFleetData(own, target).ThreatLevel : ThreatLevel.Unknown;

    IEnumerable<FleetDeployedData> GetHostiles(long kind) => GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
        .Where(fleet => fleet.FleetType == DeployedFleetType.Marauder && fleet.DeployedFleet.MarauderGroupId == kind && fleet.Address.InSameSystem(SystemManager.Instance.ActiveSystemId));

    protected override void Listen() => FleetsManager.DidSelectPlayerFleetEvent += DidSelectPlayerFleetEventHandler;

    /// <summary>Only the chosen fleet keeps the course that was planned for it. What others were sent on already stays.</summary>
    void DidSelectPlayerFleetEventHandler(FleetPlayerData selectedFleet)
    {
        foreach (var fleet in Fleets.GetAllPlayerFleets())
            if (fleet != selectedFleet && TryGetPlannedCourse(fleet.ID, out var course) && course.Type != CourseType.Engaged)
                _cachedService.Required.RemovePlannedCourse(fleet.ID);
    }

    void Recall(long fleetId, CallbackContainer<int>? callbackContainer) => PerformFleetActionWithConfirmation(fleetId,
        () => _cachedService.Required.RecallFleet(fleetId, callbackContainer, false), () => callbackContainer?.OnSuccess?.Invoke(Declined), true);

    static void LeaveWaveDefense(long fleetId, CallbackContainer<int>? callbackContainer)
    {
        bool canLeave = WaveDefenseManager.Instance.GetCurrentWaveDefense() is { Status: WaveDefenseStatus.FormingParty };
        if (canLeave)
            WaveDefenseManager.Instance.LeaveWaveDefense(fleetId, null);
        else
            Debug.LogError("Can't find a valid WaveDefenseData or the status don't allow for a Recall");
        callbackContainer?.OnSuccess?.Invoke(canLeave ? 1 : Declined);
    }

    MessageBoxContext? QuestionFor(FleetPlayerData fleet, bool isAssault, bool isRecall)
    {
        if (isRecall)
            return _navigationLocaleSettings.GetRecallWhenAttackIsActiveContext(isAssault);
        if (TryGetPlannedCourse(fleet.ID, out var planned) && planned.IsWarpCourse)
            return _navigationLocaleSettings.GetLeavingAttackWhenLeavingSystemContext(isAssault);
        return fleet.ActiveCourse?.TargetAction == TargetAction.ArmadaAttackJoin ? _navigationLocaleSettings.GetLeavingAttackWhenCancellingCourseContext(isAssault) : null;
    }

    /// <summary>What the fleet has gathered in space and loses at home, a line for each.</summary>
    string ListLostCounters(long fleetId) => string.Concat((Fleets.GetPlayerFleetDataById(fleetId)?.StatusCounters ?? [])
        .Where(static counter => counter.Counter != 0)
        .Select(counter => "\n" + LocaleUtilities.Localize(With(_navigationLocaleSettings.StatusCounterNameLocaleTextContext, counter.StatusId), false, false)));

    void AskAboutCounters(long fleetId, string counters, Action success, Action declined)
    {
        var question = SettingsAsset.Create<MessageBoxContext>();
        question.Copy(_navigationLocaleSettings.LoseStatusCountersOnRecallMessageBoxContext);
        var name = LocaleUtilities.Localize(With(_navigationLocaleSettings.FleetCommonNameLongLocaleTextContext, Fleets.GetPlayerFleetIndex(fleetId)), false, false);
        question.DescriptionContext.TextParameters = [name, counters];
        question.IsStillTrue = () => Fleets.GetPlayerFleetDataById(fleetId) is { IsDeployed: true };
        question.Ask(success, declined);
    }

    static LocaleTextContext With(LocaleTextContext text, object parameter) => new(text) { IdentifierParameters = [parameter] };
}
