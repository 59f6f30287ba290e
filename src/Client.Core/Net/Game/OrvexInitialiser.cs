/*
 * Supplies what is special to the game server when a context is set up: the names of its services,
 * the namespace of its parsers, and the root and error parsers.
 */
namespace Vantro.OrvexServer;

public class OrvexInitialiser : ServerInitialiser
{
    /// <summary>
    /// Follows ErrorParser: moving that class to another namespace changes the result.
    /// </summary>
    protected override string? ParserNamespace => typeof(ErrorParser).Namespace;

    /// <summary>
    /// Plain strings, so the compiler doesn't notice a name that is misspelt or left behind by a
    /// renaming.
    /// </summary>
    protected override string[] ServiceNames { get; } =
    [
        "ConnectivityEventService", "RealtimeService", "BattleResultService", "GameService", "SpecService", "BuffService",
        "GameWorldService", "FleetService", "DeploymentService", "SystemService", "ResourcesService", "JobService", "OfficerService",
        "DrevanerService", "InventoryService", "ScanningService", "StarbaseService", "NotificationsService", "MissionsService",
        "ChallengeService", "UserProfileService", "ThreatLevelService", "PingAverageService", "ConnectivityService", "MiningService",
        "FactionsService", "AllianceSettingService", "AllianceServerService", "UserHistoryService", "AllianceMemberService",
        "ResearchService", "ArmadaService", "TerritoryCaptureService", "AwayTeamsService", "SlotService", "ConsumableService",
        "ActivatedAbilityService", "LoyaltyService", "AllianceContainerService", "AllianceStarbaseService",
        "HailingFrequenciesService", "ForbiddenTechService", "StrikeService", "WaveDefenseService",
    ];

    public override void RegisterParsers(ServerContext context)
    {
        // Reads the date factory from the context, so Internals must be filled before this is
        // called.
        context.Internals.Parsers.SetRootParser(new RootResponseParser(context.Internals.DateTimeFactory));
        context.Internals.Parsers.SetErrorParser(new ErrorParser());
        base.RegisterParsers(context);
    }
}
