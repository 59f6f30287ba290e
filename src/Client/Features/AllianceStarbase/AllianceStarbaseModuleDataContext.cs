/*
 * Gives a screen one module of the alliance station, its upgrade cost and the local member's
 * rights to it. The module and the alliance profile stay as given to the constructor, while the
 * station state starts as the manager's and then follows the relocation event. Observers learn of
 * changes through dirty flags, set after the new value is stored. Once Clear has run, the state no
 * longer follows the station.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>One module of the common station, and what the member may do with it. Whoever holds it calls <see cref="Clear"/> in the end.</summary>
public class AllianceStarbaseModuleDataContext : IReactiveResourceList, IBackButtonContext, IActionContext
{
    /// <summary>
    /// An empty list doesn't count as known, so it is built again at each read until the module's
    /// configuration yields levels.
    /// </summary>
    List<long>? _allMilitaryMightsByLevel;

    public AllianceStarbaseModuleDataContext(AllianceStarbaseManager manager, ModuleData? module, AllianceProfile? allianceProfile)
    {
        (Owner, ModuleData, AllianceProfile, AllianceStarbaseState) = (manager, module, allianceProfile, manager.AllianceStarbaseState);
        // The event is static, so it keeps this object reachable until Clear removes the handler.
        AllianceEvents.AllianceStarbaseRelocate += OnRelocated;
    }

    public static class DirtyFlagsConsts
    {
        public const int Resources = 1;
        public const int AllianceStarbaseState = 2;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public ModuleData? ModuleData { get; }

    /// <summary>The first thing that the next level costs.</summary>
    public ResourceCostData? ResourceCostData => ModuleData?.GetActionCost(ActionType.Upgrade)?.FirstOrDefault();
    public AllianceProfile? AllianceProfile { get; }
    public StarbaseState AllianceStarbaseState { get; private set; }
    public IActionHandler Owner { get; }
    public Action? OnBackButtonClicked { get; set; }
    public GenericButtonContext? ButtonContext { get; set; }
    public ActionLocaleSetting? ActionSettings { get; set; }
    public IList<ActionLocaleSetting>? ActionSettingsList { get; set; }
    public IActionData? Target => ModuleData;
    public IList<IActionData> Targets => [ModuleData!];
    public object[]? ButtonContextIdentifierParameters => null;
    public int ResourceListFlag => DirtyFlagsConsts.Resources;
    public GenericHudResourcesData ResourceList { get; } = new();

    public bool HasPermissions => Allows(AlliancePermission.BuildOrUpgradeAllianceModule);
    public bool CanRelocateBase => Allows(AlliancePermission.RelocateAllianceStarbase);
    public bool CanBuildOrUpgrade => HasPermissions && ModuleData?.CanAffordAllUpgradeCosts() == true;

    /// <summary>What each level of the module is worth.</summary>
    public List<long> AllMilitaryMightsByLevel => _allMilitaryMightsByLevel is { Count: > 0 } known ? known
        : _allMilitaryMightsByLevel = ModuleData?.ConfigData?.Levels.Select(static level => (long)level.MilitaryMight).ToList() ?? [];

    public void Clear() => AllianceEvents.AllianceStarbaseRelocate -= OnRelocated;

    /// <summary>
    /// Resource is judged by all upgrade costs but passes on only the first; a type without a case
    /// of its own gets false.
    /// </summary>
    public TakeoverRequirementContext GetRequirement(TakeoverRequirementType type) => type switch
    {
        TakeoverRequirementType.Rank => new(type, HasPermissions),
        TakeoverRequirementType.Resource => new(type, ModuleData?.CanAffordAllUpgradeCosts() == true, ResourceCostData),
        _ => new(type, false)
    };

    /// <summary>
    /// Null or empty input leaves the list empty, and the flag is set even then, so that observers
    /// also learn of the emptying.
    /// </summary>
    public void UpdateResourceList(IList<ResourceData>? resources, ResourceData? hardResource)
    {
        ResourceList.Clear();
        if (resources is { Count: > 0 })
            ResourceList.UpdateData(resources, hardResource);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Resources);
    }

    /// <summary>
    /// Without an alliance, or a local player in it, the answer is false and the settings aren't
    /// asked.
    /// </summary>
    bool Allows(AlliancePermission permission) => AllianceProfile?.LocalPlayer is { } member && AllianceManager.Instance.AllianceSettings.HasPermissions(member.RankId, permission);

    void OnRelocated(OrvexServer.Models.Starbase? starbase)
    {
        if (starbase == null)
            return;
        AllianceStarbaseState = starbase.State;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.AllianceStarbaseState);
        // Comes last, so that whoever reacts already reads the new state.
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
