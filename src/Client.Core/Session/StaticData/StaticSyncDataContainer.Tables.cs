using System.Collections.Generic;
using Google.Protobuf;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>The tables, and which record fills each. None is there before its record has come.</summary>
public partial class StaticSyncDataContainer
{
    public IDictionary<long, HullSpec>? HullSpecs { get; private set; }
    public IDictionary<long, ResourceSpec>? ResourceSpecs { get; private set; }
    public IDictionary<long, ResourceConversionSpec>? ResourceConversionSpecs { get; private set; }
    public IDictionary<int, JobSpeedupResourceSpec>? JobSpeedupResourceSpecs { get; private set; }
    public IDictionary<long, StarbaseSpec>? StarbaseSpecs { get; private set; }
    public IDictionary<long, OfficerSpec>? OfficerSpecs { get; private set; }
    public IDictionary<long, FactionSpec>? FactionSpecs { get; private set; }
    public IDictionary<int, FactionBehaviourSpec>? FactionBehaviourSpecs { get; private set; }
    public IDictionary<int, UserConsumableSpec>? UserConsumableSpecs { get; private set; }
    public IDictionary<int, PlayerXpSpec>? PlayerXpSpecs { get; private set; }
    public IDictionary<long, ComponentSpec>? ComponentSpecs { get; private set; }
    public IDictionary<int, ObjectiveDefinition>? ObjectiveDefinitionSpecs { get; private set; }
    public IDictionary<int, OfficerCoreStatSpec>? OfficerCoreStatSpecs { get; private set; }
    public IDictionary<int, OfficerIntelRequirementSpec>? OfficerIntelRequirementSpecs { get; private set; }
    public IDictionary<long, BlueprintSpec>? BlueprintSpecs { get; private set; }
    public NavigationConfig? NavigationConfig { get; private set; }
    public AllianceConfig? AllianceConfig { get; private set; }
    public ConsistencyConfig? ConsistencyConfig { get; private set; }
    public FtueConfig? FtueConfig { get; private set; }
    public PlacementConfig? PlacementConfig { get; private set; }
    public DialogueConfig? DialogueConfig { get; private set; }
    public FactionConfig? FactionConfig { get; private set; }
    public ResourceConfig? ResourceConfig { get; private set; }
    public FtueProgressionConfig? FtueProgressionConfig { get; private set; }
    public NewPlayerConfig? NewPlayerConfig { get; private set; }
    public ThreatConfig? ThreatConfig { get; private set; }
    public IDictionary<int, PlanetSlotsConfig>? PlanetSlotsConfig { get; private set; }
    public OfficerConfig? OfficerConfig { get; private set; }
    public BattleConfig? BattleConfig { get; private set; }
    public StarbaseConfig? StarbaseConfig { get; private set; }
    public ShipXpConfig? ShipXpConfig { get; private set; }
    public OptimisedGalaxy? OptimisedGalaxy { get; private set; }
    public IDictionary<int, OfficerCoreStatThresholdsSpec>? OfficerCoreStateThresholdsSpec { get; private set; }
    public IList<ShipStats>? ClientShipStatLookupSpecs { get; private set; }
    public IDictionary<int, BaseShipTierSpec>? BaseShipTierSpecs { get; private set; }
    public IDictionary<long, ShipTierSpec>? ShipTierSpecs { get; private set; }
    public IDictionary<long, BuffSpec>? ShipBonusSpecs { get; private set; }
    public MitigationCapsSpec? MitigationCapsSpecs { get; private set; }
    public IList<ActionSpec>? ActionSpecs { get; private set; }
    public IDictionary<long, ShipLevelUpBonusBuffSpec>? ShipLevelUpBonusBuffSpecs { get; private set; }
    public IList<ResearchTreeSpec>? ResearchTreeSpecs { get; private set; }
    public IDictionary<long, ResearchProjectSpec>? ResearchProjectSpecs { get; private set; }
    public IPVPBandingData<IPVPBand>? PVPBandingData { get; private set; }
    public StaticSyncArmadaAttackSpecResponse? ArmadaAttackSpecs { get; private set; }
    public ArmadasConfig? ArmadasConfig { get; private set; }
    public ServerTransferConfig? ServerTransferConfig { get; private set; }
    public StaticSyncMiningSetupResponse? MiningSetups { get; private set; }
    public IList<ScrapyardSpec>? ScrapyardSpecs { get; private set; }
    public IList<Cosmetic>? Cosmetics { get; private set; }
    public StaticSyncCeasefireResponse? CeasefireResponse { get; private set; }
    public StaticSyncArmadaPveSpecResponse? ArmadaPVEAttackSpecs { get; private set; }
    public PrestigeData? PrestigeData { get; private set; }
    public IList<WorkerSpec>? WorkerSpec { get; private set; }
    public StaticSyncAwayAssignmentsResponse? AwayAssignmentSpec { get; private set; }
    public IList<ConsumableSpec>? ConsumableSpecs { get; private set; }
    public IList<SlotSpec>? SlotSpecs { get; private set; }
    public IList<TraitsSpec>? TraitSpec { get; private set; }
    public IList<OfficerToTraitSpec>? OfficerTraitsSpecs { get; private set; }
    public StaticSyncLoyaltyResponse? LoyaltyDataSpecs { get; private set; }
    public PeaceShieldRulesConfig? PeaceShieldRulesSpec { get; private set; }
    public StaticSyncMarauderInfoResponse? MarauderInfo { get; private set; }
    public AllianceStarbaseConfig? AllianceStarbaseConfig { get; private set; }
    public IList<ActivatedAbilitySpec>? ActivatedAbilitySpecs { get; private set; }
    public AchievementsConfig? AchievementsConfig { get; private set; }
    public StaticSyncArmadaPvpSpecResponse? ArmadaPVPAttackSpecs { get; private set; }
    public IList<OfficerProgressRewardSpec>? OfficerProgressRewardsSpecs { get; private set; }
    public IDictionary<long, CommanderSkillSpec>? CommanderSkillSpecs { get; private set; }
    public IDictionary<int, OfficerIntelRequirementSpec>? CommanderIntelRequirementSpecs { get; private set; }
    public IDictionary<long, ChallengeLadderSpec>? ChallengeLaddersSpecs { get; private set; }
    public IDictionary<long, BundleRewardsSpec>? BundleRewardsSpecs { get; private set; }
    public IList<ForbiddenTechSpec>? ForbiddenTechSpecs { get; private set; }
    public IDictionary<long, BuffSpec>? ForbiddenTechBuffsSpecs { get; private set; }
    public IList<ForbiddenTechRemovalCost>? ForbiddenTechRemovalCostSpecs { get; private set; }
    public ForbiddenTechConfig? ForbiddenTechConfig { get; private set; }
    public ChallengeConfig? ChallengeConfig { get; private set; }
    public IDictionary<long, HazardSpec>? HazardSpecs { get; private set; }
    public IList<ActivatedShipAbilityConfig>? ActivatedShipAbilityConfigs { get; private set; }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        switch (entityGroup.Type)
        {
            case Type.HullSpecs: HullSpecs = Lazy(Read(StaticSyncHullSpecsResponse.Parser).HullSpecs, HullSpec.Parser); break;
            case Type.ResourceSpecs: ResourceSpecs = Lazy(Read(StaticSyncResourceSpecsResponse.Parser).ResourceSpecs, ResourceSpec.Parser); break;
            case Type.ResourceConversionSpecs:
                ResourceConversionSpecs = Lazy(Read(StaticSyncResourceConversionSpecsResponse.Parser).ResourceConversionSpecs, ResourceConversionSpec.Parser, allowEnumeration: true);
                break;
            case Type.JobSpeedupResourceSpecs: JobSpeedupResourceSpecs = Read(StaticSyncJobSpeedupResourceSpecsResponse.Parser).JobSpeedupResourceSpecs; break;
            case Type.StarbaseSpecs: StarbaseSpecs = Lazy(Read(StaticSyncStarbaseSpecsResponse.Parser).StarbaseSpecs, StarbaseSpec.Parser); break;
            case Type.OfficerSpecs: OfficerSpecs = Lazy(Read(StaticSyncOfficerSpecsResponse.Parser).OfficerSpecs, OfficerSpec.Parser, allowEnumeration: true); break;
            case Type.FactionSpecs: FactionSpecs = Read(StaticSyncFactionSpecsResponse.Parser).FactionSpecs; break;
            case Type.FactionBehaviourSpecs: FactionBehaviourSpecs = Read(StaticSyncFactionBehaviourSpecsResponse.Parser).FactionBehaviourSpecs; break;
            case Type.UserConsumableSpecs: UserConsumableSpecs = Read(StaticSyncUserConsumableSpecsResponse.Parser).UserConsumableSpecs; break;
            case Type.PlayerXpSpecs: PlayerXpSpecs = Read(StaticSyncPlayerXpSpecsResponse.Parser).PlayerXpSpecs; break;
            case Type.ComponentSpecs: ComponentSpecs = Lazy(Read(ComponentSpecResponse.Parser).ComponentSpecs, ComponentSpec.Parser); break;
            case Type.ObjectiveDefinitions: ObjectiveDefinitionSpecs = Read(StaticSyncObjectiveDefinitionsResponse.Parser).ObjectiveDefinitions; break;
            case Type.OfficerAbilityBuffSpecs: Merge(Read(StaticSyncOfficerAbilitySpecsResponse.Parser).OfficerAbilitySpecs); break;
            case Type.OfficerCoreStatSpecs: OfficerCoreStatSpecs = Lazy(Read(StaticSyncOfficerCoreStatSpecsResponse.Parser).OfficerCoreStatSpecs, OfficerCoreStatSpec.Parser); break;
            case Type.OfficerIntelRequirementSpecs: OfficerIntelRequirementSpecs = Read(StaticSyncOfficerIntelRequirementSpecsResponse.Parser).OfficerIntelRequirementSpecs; break;
            case Type.BlueprintSpecs: TakeBlueprints(Read(StaticSyncBlueprintSpecsResponse.Parser).BlueprintSpecs); break;
            case Type.NavigationConfig: NavigationConfig = Read(StaticSyncNavigationConfResponse.Parser).NavigationConfig; break;
            case Type.FleetConfig: FleetConfig = Read(StaticSyncFleetConfResponse.Parser).FleetConfig; break;
            case Type.AllianceConfig: AllianceConfig = Read(StaticSyncAllianceConfResponse.Parser).AllianceConfig; break;
            case Type.ConsistencyConfig: ConsistencyConfig = Read(StaticSyncConsistencyConfResponse.Parser).ConsistencyConfig; break;
            case Type.FtueConfig: FtueConfig = Read(StaticSyncFtueConfResponse.Parser).FtueConfig; break;
            case Type.PlacementConfig: PlacementConfig = Read(StaticSyncPlacementConfResponse.Parser).PlacementConfig; break;
            case Type.DialogConfig: DialogueConfig = Read(StaticSyncDialogConfResponse.Parser).DialogueConfig; break;
            case Type.FactionConfig: FactionConfig = Read(StaticSyncFactionConfResponse.Parser).FactionConfig; break;
            case Type.ResourceConfig: ResourceConfig = Read(StaticSyncResourceConfResponse.Parser).ResourceConfig; break;
            case Type.FtueProgressionConfig: FtueProgressionConfig = Read(StaticSyncFtueProgressionConfResponse.Parser).FtueProgressionConfig; break;
            case Type.NewPlayerConfig: NewPlayerConfig = Read(StaticSyncNewPlayerConfResponse.Parser).NewPlayerConfig; break;
            case Type.ThreatConfig: ThreatConfig = Read(StaticSyncThreatConfResponse.Parser).ThreatConfig; break;
            case Type.PlanetSlotsConfig: PlanetSlotsConfig = Read(StaticSyncPlanetSlotsConfResponse.Parser).PlanetSlotsConfig; break;
            case Type.OfficerConfig: OfficerConfig = Read(StaticSyncOfficerConfResponse.Parser).OfficerConfig; break;
            case Type.BattleConfig: BattleConfig = Read(StaticSyncBattleConfResponse.Parser).BattleConfig; break;
            case Type.StarbaseConfig: StarbaseConfig = Read(StaticSyncStarbaseConfResponse.Parser).StarbaseConfig; break;
            case Type.ShipXpConfig: ShipXpConfig = Read(StaticSyncShipXpConfResponse.Parser).ShipXpConfig; break;
            case Type.OptimisedGalaxy: OptimisedGalaxy = Read(OptimisedGalaxyResponse.Parser).OptimisedGalaxy; break;
            case Type.OfficerCoreStatThresholdsSpecs: OfficerCoreStateThresholdsSpec = Read(StaticSyncOfficerCoreStatThresholdsSpecsResponse.Parser).OfficerCoreStatThresholds; break;
            case Type.ClientShipStatLookupSpecs: ClientShipStatLookupSpecs = Read(ClientShipStatLookupSpecsResponse.Parser).ClientShipStatLookupSpecs?.ShipStats; break;
            case Type.BaseShipTierSpecs: BaseShipTierSpecs = Read(StaticSyncBaseShipTierSpecsResponse.Parser).BaseShipTierSpecs; break;
            case Type.ShipTierSpecs: ShipTierSpecs = Read(StaticSyncShipTierSpecsResponse.Parser).ShipTierSpecs; break;
            case Type.ShipBonusBuffSpecs: Merge(ShipBonusSpecs = Read(StaticSyncShipBonusSpecsResponse.Parser).ShipBonusSpecs); break;
            case Type.MitigationCapsSpecs: MitigationCapsSpecs = Read(StaticSyncMitigationCapsSpecResponse.Parser).MitigationCapsSpec; break;
            case Type.ActionSpecs: ActionSpecs = Read(StaticSyncActionSpecResponse.Parser).ActionSpecs; break;
            case Type.ShipLevelUpBonusBuffsSpecs: TakeLevelUpBuffs(Read(StaticSyncShipLevelUpBonusBuffSpecResponse.Parser).ShipLevelUpBonusBuffSpecs); break;
            case Type.ResearchSpecs: TakeResearch(Read(StaticSyncResearchTreeSpecsResponse.Parser)); break;
            case Type.StarbaseBuffs: Merge(Read(StaticSyncStarbaseBuffsSpecsResponse.Parser).StarbaseBuffsSpecs); break;
            case Type.PvpBanding: PVPBandingData = Read(StaticSyncPvPBandingResponse.Parser); break;
            case Type.ArmadaAttackSpecs: ArmadaAttackSpecs = Read(StaticSyncArmadaAttackSpecResponse.Parser); break;
            case Type.ArmadaConfig: ArmadasConfig = Read(StaticSyncArmadaConfResponse.Parser).ArmadaConfig; break;
            case Type.ServerTransferConfig: ServerTransferConfig = Read(StaticSyncServerTransferConfig.Parser).ServerTransferConfig; break;
            case Type.MiningSetupConfig: MiningSetups = Read(StaticSyncMiningSetupResponse.Parser); break;
            case Type.ScrapyardSpecs: ScrapyardSpecs = Read(StaticSyncScrapyardSpecsResponse.Parser).ScrapyardSpecs; break;
            case Type.CosmeticSpecs: Cosmetics = Read(StaticSyncCosmeticsResponse.Parser).Cosmetics; break;
            case Type.Ceasefire: StarbaseData.CurrentCeaseFire = (CeasefireResponse = Read(StaticSyncCeasefireResponse.Parser)).Ceasefire; break;
            case Type.ArmadaPveSpecs: ArmadaPVEAttackSpecs = Read(StaticSyncArmadaPveSpecResponse.Parser); break;
            case Type.PrestigeData: PrestigeData = Read(StaticSyncPrestigeDataResponse.Parser).PrestigeData; break;
            case Type.WorkerSpecs: WorkerSpec = Read(StaticSyncWorkerResponse.Parser).Spec; break;
            case Type.AwayAssignmentsStatic: TakeAwayAssignments(entityGroup.Group); break;
            case Type.ConsumableSpecs: ConsumableSpecs = Read(StaticSyncConsumableSpecsResponse.Parser).Spec; break;
            case Type.SlotSpecs: SlotSpecs = Read(StaticSyncSlotSpecsResponse.Parser).Spec; break;
            case Type.ConsumableBuffs: Merge(Read(StaticSyncConsumableBuffsSpecsResponse.Parser).ConsumableBuffsSpecs); break;
            case Type.TraitsSpecs: TraitSpec = Read(StaticSyncTraitsResponse.Parser).Traits; break;
            case Type.OfficerTraitsSpecs: OfficerTraitsSpecs = Read(StaticSyncOfficerTraitsResponse.Parser).OfficerTraits; break;
            case Type.LoyaltySpecs: TakeLoyalty(Read(StaticSyncLoyaltyResponse.Parser)); break;
            case Type.PeaceShieldRulesSpecs: PeaceShieldRulesSpec = Read(StaticSyncPeaceShieldRulesResponse.Parser).PeaceShieldRulesSpecs; break;
            case Type.MarauderInfo: MarauderInfo = Read(StaticSyncMarauderInfoResponse.Parser); break;
            case Type.AllianceStarbaseConfig: AllianceStarbaseConfig = Read(StaticSyncAllianceStarbaseConfResponse.Parser).AllianceStarbaseConfig; break;
            case Type.ActivatedAbilitySpecs: ActivatedAbilitySpecs = Read(StaticSyncActivatedAbilitySpecsResponse.Parser).Spec; break;
            case Type.AchievementsConfig: AchievementsConfig = Read(StaticSyncAchievementsConfResponse.Parser).AchievementsConfig; break;
            case Type.ArmadaPvpSpecs: ArmadaPVPAttackSpecs = Read(StaticSyncArmadaPvpSpecResponse.Parser); break;
            case Type.OfficerProgressRewardSpecs: OfficerProgressRewardsSpecs = Read(StaticSyncOfficerProgressRewardSpecsResponse.Parser).Spec; break;
            case Type.CommanderSkillSpecs: CommanderSkillSpecs = Read(StaticSyncCommanderSkillSpecsResponse.Parser).Spec; break;
            case Type.CommanderIntelRequirementSpecs: CommanderIntelRequirementSpecs = Read(StaticSyncCommanderIntelRequirementSpecsResponse.Parser).CommanderIntelRequirementSpecs; break;
            case Type.ChallengeLadderSpecs: ChallengeLaddersSpecs = Read(StaticSyncChallengeLaddersSpecsResponse.Parser).ChallengeLaddersSpecs; break;
            case Type.BundleRewardsSpecs: BundleRewardsSpecs = Read(StaticSyncBundleRewardsSpecsResponse.Parser).BundleRewardsSpecs; break;
            case Type.ForbiddenTechSpecs: ForbiddenTechSpecs = Read(StaticSyncForbiddenTechSpecsResponse.Parser).ForbiddenTechSpecs; break;
            case Type.ForbiddenTechBuffs: Merge(ForbiddenTechBuffsSpecs = Read(StaticSyncForbiddenTechBuffsSpecsResponse.Parser).ForbiddenTechBuffsSpecs); break;
            case Type.ForbiddenTechRemovalCosts: ForbiddenTechRemovalCostSpecs = Read(StaticSyncForbiddenTechRemovalCostsSpecsResponse.Parser).ForbiddenTechRemovalCostsSpecs; break;
            case Type.ForbiddenTechConfig: ForbiddenTechConfig = Read(StaticSyncForbiddenTechConfResponse.Parser).ForbiddenTechConfig; break;
            case Type.ChallengeConfig: ChallengeConfig = Read(StaticSyncChallengeConfResponse.Parser).ChallengeConfig; break;
            case Type.ForbiddenTechUpgradeCosts: TakeForbiddenTechUpgradeCosts(Read(StaticSyncForbiddenTechUpgradeCostsSpecsResponse.Parser).ForbiddenTechUpgradeCostsSpecs); break;
            case Type.HazardSpecs: HazardSpecs = Read(StaticSyncHazardSpecsResponse.Parser).HazardSpecs; break;
            case Type.ActivatedShipAbilitiesConfigs: ActivatedShipAbilityConfigs = Read(StaticSyncActivatedShipAbilityConfigsResponse.Parser).ActivatedShipAbilityConfig; break;
            case Type.OfficerSynergyFactorSpecs or Type.OfficerPromotionSpecs: break; // of no use to the client
            default: Debug.LogErrorFormat("Cannot handle type {0}.", entityGroup.Type); break;
        }

        T Read<T>(MessageParser<T> parser) where T : IMessage<T> => parser.ParseFrom(entityGroup.Group);
    }
}
