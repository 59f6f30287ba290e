using System;
using System.Collections.Generic;
using Google.Protobuf;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Holds what is the same for all players: the tables and settings that the static sync brings. The large ones are read entry
/// by entry when somebody asks.
/// </summary>
public partial class StaticSyncDataContainer : IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
{
    FleetConfig? _fleetConfig;

    public StaticSyncDataContainer() => LazyMapLoader.Setup(AppInfo.DataFolder + "/StaticObjs");

    /// <summary>Counts for the tables that come from now on.</summary>
    public static LazyMapMode Mode { get; set; } = LazyMapMode.InMemory;

    /// <summary>All buffs, whatever gives them, by their id.</summary>
    public IDictionary<long, BuffSpec>? BuffSpecs { get; private set; }

    /// <summary>The blueprint of a thing.</summary>
    public IDictionary<long, long>? BlueprintSpecByOutputID { get; private set; }

    public IDictionary<BlueprintOutputType, List<long>>? BlueprintSpecByOutputType { get; private set; }
    public IDictionary<Rarity, ForbiddenTechUpgradeCostSpec>? ForbiddenTechUpgradeCostSpecs { get; private set; }

    public FleetConfig? FleetConfig
    {
        get => _fleetConfig;
        private set
        {
            _fleetConfig = value;
            if (value != null)
                CourseData.ChargeWarpTime = value.ChargeWarpTime;
        }
    }

    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData) =>
        entityGroup.Type == EntityGroup.Types.Type.OptimisedGalaxy;

    static IDictionary<U, V> Lazy<U, V>(IDictionary<U, V> values, MessageParser<V> parser, bool allowEnumeration = false)
        where U : notnull where V : class, IMessage<V> => LazyMapLoaderUtils.CreateMap(values, parser, Mode, allowEnumeration);

    /// <summary>A buff that is there already stays.</summary>
    void Merge(IDictionary<long, BuffSpec> buffs) => (BuffSpecs ??= new Dictionary<long, BuffSpec>()).Merge(buffs);

    void TakeLevelUpBuffs(IDictionary<long, ShipLevelUpBonusBuffSpec> specs)
    {
        ShipLevelUpBonusBuffSpecs = specs;
        BuffSpecs ??= new Dictionary<long, BuffSpec>();
        foreach (var spec in specs.Values)
        {
            foreach (var buff in spec.ShipLevelUpBonusBuffSpecs)
                BuffSpecs.TryAdd(buff.BuffId, buff);
        }
    }

    void TakeResearch(StaticSyncResearchTreeSpecsResponse research)
    {
        ResearchTreeSpecs = research.ResearchTrees;
        ResearchProjectSpecs = research.ResearchProjects;
        Merge(research.ResearchEffects);
    }

    void TakeBlueprints(IDictionary<long, BlueprintSpec> specs)
    {
        BlueprintSpecByOutputID = new Dictionary<long, long>();
        BlueprintSpecByOutputType = new Dictionary<BlueprintOutputType, List<long>>();
        foreach (var type in Enum.GetValues<BlueprintOutputType>())
            BlueprintSpecByOutputType[type] = new List<long>();

        foreach (var (id, spec) in specs)
        {
            BlueprintSpecByOutputID[spec.OutputReference] = id;
            if (BlueprintSpecByOutputType.TryGetValue(spec.OutputType, out var ofType))
                ofType.Add(id);
            else
                Debug.LogErrorFormat("Blueprint {0} makes things of the unknown type {1}.", id, spec.OutputType);
        }

        BlueprintSpecs = Lazy(specs, BlueprintSpec.Parser);
    }

    void TakeForbiddenTechUpgradeCosts(IEnumerable<ForbiddenTechUpgradeCostSpec> specs)
    {
        var costs = new Dictionary<Rarity, ForbiddenTechUpgradeCostSpec>();
        foreach (var spec in specs)
        {
            if (costs.ContainsKey((Rarity)spec.Rarity))
                Debug.LogErrorFormat("There are two upgrade costs of forbidden tech for rarity {0}.", spec.Rarity);
            costs[(Rarity)spec.Rarity] = spec;
        }

        ForbiddenTechUpgradeCostSpecs = costs;
    }

    /// <summary>The game does without them when they can't be read.</summary>
    void TakeAwayAssignments(ByteString data)
    {
        try
        {
            AwayAssignmentSpec = StaticSyncAwayAssignmentsResponse.Parser.ParseFrom(data);
        }
        catch (InvalidProtocolBufferException exception)
        {
            Debug.LogErrorFormat("Error parsing StaticSyncAwayAssignmentsResponse ({0})", exception.Message);
        }
    }

    void TakeLoyalty(StaticSyncLoyaltyResponse loyalty)
    {
        if (loyalty.LoyaltyConfig == null || loyalty.LoyaltySpecs == null)
            Debug.LogErrorFormat("{0}::LoyaltySpecs are invalid!", GetType().FullName);
        else
            LoyaltyDataSpecs = loyalty;
    }
}
