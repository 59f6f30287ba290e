using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Answers all questions about what is the same for every player. It stands before the tables where something else has to
/// learn of a record too.
/// </summary>
public partial class SpecService : GSService, IBinaryDataContainer<EntityGroup, Type>
{
    readonly StaticSyncDataContainer _dataContainer = new();

    public SpecService(ServerContext ctx) : base(ctx)
    {
        StaticFleetSpecs.Clear();
        var registry = (GameServerModelRegistry)ctx.Internals.ModelRegistry;
        registry.TryRegisterDataContainer(_dataContainer, ContainerTypes);
        registry.TryRegisterDataContainer(this, OwnTypes);
    }

    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type != Type.OptimisedGalaxy)
            return false;

        // Read early, since it tells which texts to fetch.
        _dataContainer.ParseBinaryObject(entityGroup, isPlayerData);
        if (_dataContainer.OptimisedGalaxy is not { } galaxy)
            return false;
        galaxy.PrecalculateGalaxyData();
        DataCompositor?.DataRequired(galaxy);
        return true;
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == Type.OptimisedGalaxy)
        {
            GalaxyNode.UpdateGalaxy(_dataContainer.OptimisedGalaxy);
            GalaxyNode.SetupRequiredDataServices(Services.GetService<GameWorldService>(), Services.GetService<StarbaseService>(), Services.GetService<WaveDefenseService>());
            GameWorldEvents.TriggerGalaxyUpdatedEvent();
            return;
        }

        _dataContainer.ParseBinaryObject(entityGroup, isPlayerData);
        if (entityGroup.Type == Type.ShipXpConfig)
            Ship.XpConfig = _dataContainer.ShipXpConfig;
        else if (entityGroup.Type == Type.ThreatConfig)
            _dataContainer.ThreatConfig?.Compile(GetRatingOperations());
    }

    public void HandleResponseData(Type type)
    {
        switch (type)
        {
            case Type.OfficerCoreStatThresholdsSpecs:
                StaticFleetSpecs.OfficerAttackThresholdsSpec = GetOfficerCoreStatThresholdsSpec(OfficerCoreStatType.Attack);
                StaticFleetSpecs.OfficerDefenseThresholdsSpec = GetOfficerCoreStatThresholdsSpec(OfficerCoreStatType.Defense);
                StaticFleetSpecs.OfficerHealthThresholdsSpec = GetOfficerCoreStatThresholdsSpec(OfficerCoreStatType.Health);
                break;
            case Type.ClientShipStatLookupSpecs:
                StaticFleetSpecs.AllShipStats = _dataContainer.ClientShipStatLookupSpecs;
                break;
            case Type.BaseShipTierSpecs:
                StaticFleetSpecs.BaseShipTierSpecs = _dataContainer.BaseShipTierSpecs;
                break;
            case Type.OfficerSpecs:
                ForgetOfficerStrength();
                break;
            case Type.MitigationCapsSpecs:
                StaticFleetSpecs.MitigationCapsSpec = _dataContainer.MitigationCapsSpecs;
                break;
        }
    }

    public void OnPlatformConfigUpdatedEvent()
    {
        var features = Services.GetService<PlatformSettingsService>()?.PlatformConfig?.FeaturesConfig;
        if (features != null)
            StaticSyncDataContainer.Mode = (LazyMapMode)features.LazyReserializationMode;
    }

    protected override void RegisterEvents(ServerContext ctx) => Hear(ref PlatformEvents.PlatformConfigUpdatedEvent, OnPlatformConfigUpdatedEvent);
}
