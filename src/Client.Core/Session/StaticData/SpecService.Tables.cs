using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>What the static sync brought, as it stands. None before its record has come.</summary>
public partial class SpecService
{
    /// <summary>These go to the tables by themselves.</summary>
    static readonly Type[] ContainerTypes =
    [
        Type.AchievementsConfig, Type.AllianceConfig, Type.BattleConfig, Type.ConsistencyConfig, Type.DialogConfig,
        Type.FactionConfig, Type.FleetConfig, Type.FleetIconConfig, Type.FtueConfig, Type.FtueProgressionConfig,
        Type.NavigationConfig, Type.NewPlayerConfig, Type.OfficerConfig, Type.PlacementConfig, Type.PlanetSlotsConfig,
        Type.ResourceConfig, Type.StarbaseConfig, Type.AllianceStarbaseConfig, Type.StarbaseService, Type.StationShieldConfig,
        Type.ArmadaConfig, Type.MiningSetupConfig, Type.MarauderInfo, Type.ChallengeConfig, Type.ForbiddenTechConfig,
        Type.ResourceSpecs, Type.ResourceConversionSpecs, Type.JobSpeedupResourceSpecs, Type.StarbaseSpecs, Type.FactionSpecs,
        Type.FactionBehaviourSpecs, Type.UserConsumableSpecs, Type.PlayerXpSpecs, Type.ComponentSpecs,
        Type.OfficerAbilityBuffSpecs, Type.ShipBonusBuffSpecs, Type.OfficerCoreStatSpecs, Type.OfficerIntelRequirementSpecs,
        Type.CommanderIntelRequirementSpecs, Type.OfficerSynergyFactorSpecs, Type.ObjectiveDefinitions, Type.ShipTierSpecs,
        Type.OfficerPromotionSpecs, Type.ShipLevelUpBonusBuffsSpecs, Type.ActionSpecs, Type.ResearchSpecs, Type.StarbaseBuffs,
        Type.PvpBanding, Type.ArmadaAttackSpecs, Type.ArmadaPveSpecs, Type.ArmadaPvpSpecs, Type.ServerTransferConfig,
        Type.ScrapyardSpecs, Type.Ceasefire, Type.PrestigeData, Type.SlotSpecs, Type.ConsumableSpecs, Type.ConsumableBuffs,
        Type.LoyaltySpecs, Type.PeaceShieldRulesSpecs, Type.ActivatedAbilitySpecs, Type.CommanderSkillSpecs,
        Type.ForbiddenTechSpecs, Type.ForbiddenTechBuffs, Type.ForbiddenTechRemovalCosts, Type.ForbiddenTechUpgradeCosts,
        Type.ChallengeLadderSpecs, Type.BundleRewardsSpecs, Type.HazardSpecs, Type.ActivatedShipAbilitiesConfigs
    ];

    /// <summary>Tables that ask for more than being kept.</summary>
    static readonly Type[] OwnTypes =
    [
        Type.HullSpecs, Type.OfficerSpecs, Type.ShipXpConfig, Type.ThreatConfig, Type.OptimisedGalaxy,
        Type.OfficerCoreStatThresholdsSpecs, Type.MitigationCapsSpecs, Type.ClientShipStatLookupSpecs, Type.BaseShipTierSpecs,
        Type.CosmeticSpecs, Type.WorkerSpecs, Type.BlueprintSpecs, Type.AwayAssignmentsStatic, Type.TraitsSpecs,
        Type.OfficerTraitsSpecs
    ];

    public ShipXpConfig? GetShipXpConfig() => _dataContainer.ShipXpConfig;
    public MitigationCapsSpec? GetMitigationCapsSpec() => _dataContainer.MitigationCapsSpecs;
    public IList<ShipStats>? GetAllShipStats() => _dataContainer.ClientShipStatLookupSpecs;
    public IDictionary<int, BaseShipTierSpec>? GetBaseShipTierSpecs() => _dataContainer.BaseShipTierSpecs;
    public IDictionary<int, OfficerCoreStatSpec>? GetOfficerCoreStatSpecs() => _dataContainer.OfficerCoreStatSpecs;
    public FleetConfig? GetFleetConfig() => _dataContainer.FleetConfig;
    public BattleConfig? GetBattleConfig() => _dataContainer.BattleConfig;
    public ThreatConfig? GetThreatConfig() => _dataContainer.ThreatConfig;
    public OfficerConfig? GetOfficerConfig() => _dataContainer.OfficerConfig;
    public ArmadasConfig? GetArmadaConfig() => _dataContainer.ArmadasConfig;
    public StaticSyncMiningSetupResponse? GetMiningSetups() => _dataContainer.MiningSetups;
    public StaticSyncMarauderInfoResponse? GetMarauderInfo() => _dataContainer.MarauderInfo;
    public IDictionary<long, ResourceSpec>? GetResourceSpecs() => _dataContainer.ResourceSpecs;
    public OptimisedGalaxy? GetOptimisedGalaxyData() => _dataContainer.OptimisedGalaxy;
    public ResourceConfig? GetResourceConfig() => _dataContainer.ResourceConfig;
    public NewPlayerConfig? GetNewPlayerConfig() => _dataContainer.NewPlayerConfig;
    public FtueConfig? GetFtueConfig() => _dataContainer.FtueConfig;
    public AchievementsConfig? GetAchievementsConfig() => _dataContainer.AchievementsConfig;
    public AllianceConfig? GetAllianceConfig() => _dataContainer.AllianceConfig;
    public StarbaseConfig? GetStarbaseConfig() => _dataContainer.StarbaseConfig;
    public AllianceStarbaseConfig? GetAllianceStarbaseConfig() => _dataContainer.AllianceStarbaseConfig;
    public NavigationConfig? GetNavigationConfig() => _dataContainer.NavigationConfig;
    public ChallengeConfig? GetChallengeConfig() => _dataContainer.ChallengeConfig;
    public ForbiddenTechConfig? GetForbiddenTechConfig() => _dataContainer.ForbiddenTechConfig;
    public PeaceShieldRulesConfig? GetPeaceShieldConfigs() => _dataContainer.PeaceShieldRulesSpec;
    public IDictionary<long, HazardSpec>? GetHazardSpecs() => _dataContainer.HazardSpecs;
    public IDictionary<long, BuffSpec>? GetShipBonusSpecs() => _dataContainer.ShipBonusSpecs;
    public IList<ForbiddenTechSpec>? GetForbiddenTechSpecs() => _dataContainer.ForbiddenTechSpecs;
    public IList<ForbiddenTechRemovalCost>? GetForbiddenTechRemovalCostSpecs() => _dataContainer.ForbiddenTechRemovalCostSpecs;
    public IList<ResearchTreeSpec>? GetResearchTreeSpecs() => _dataContainer.ResearchTreeSpecs;
    public IList<Cosmetic>? GetCosmetics() => _dataContainer.Cosmetics;
    public IList<ConsumableSpec>? GetConsumableSpecs() => _dataContainer.ConsumableSpecs;
    public IList<WorkerSpec>? GetWorkers() => _dataContainer.WorkerSpec;

    public Ceasefire? GetActiveCeaseFire() => _dataContainer.CeasefireResponse?.Ceasefire;

    public bool TryGetPrestigeData([NotNullWhen(true)] out PrestigeData? prestigeData) => (prestigeData = _dataContainer.PrestigeData) != null;

    public ServerTransferConfig? GetServerTransferConfig()
    {
        if (_dataContainer.ResourceSpecs is { } specs)
            _dataContainer.ServerTransferConfig?.Initialise(specs);
        return _dataContainer.ServerTransferConfig;
    }
}
