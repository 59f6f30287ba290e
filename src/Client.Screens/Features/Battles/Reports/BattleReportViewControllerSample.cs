using System.Linq;

namespace Vantro.Orvex.Combat;

public sealed class BattleReportViewControllerSample : ScreenSample
{
    // A captain's manoeuvre, a round in which each side fires once, and one in which the second ship is destroyed.
    const string Log = "-96 -90 -88 11 -86 1792545167 703051 0.32 -85 -87 -98 11 1 22 -95 0.5 -99 -98 11 1 22 1 0 1 0 0 340 180 0 1234 0 0 -99 -98 22 1 11 1 0 1 1 56 664 120 0 40 0 0 -99 -89 -97 "
        + "-96 -90 -98 11 1 22 1 0 1 1 340 0 0 0 80 0 0 -99 -89 -97";

    public override object Make()
    {
        var (me, specs) = (OrvexApp.Service<UserProfileService>().GetLocalUserProfile()!.UserId, OrvexApp.Service<SpecService>());
        var result = new BattleResult
        {
            ID = 1, BattleType = BattleType.FLEET, InitiatorWins = true, InitiatorId = me, TargetId = "mar_1_1", BattleLog = Log.Split(' '), BattleStartTime = DateTimeUtils.UtcNow.AddHours(-1),
            SystemID = OrvexApp.Service<StarbaseService>().GetStarbaseAddress().System, ResourcesTransferred = (specs.GetResourceSpecs()?.Keys ?? []).Take(3)
                .ToDictionary(id => id, id => 1200 + (int)id),
            InitiatorFleetData = Side(1, 11, me, DeployedFleetType.Player, 664, 1792545167, 266002632, 871947321), TargetFleetData = Side(2, 22, "mar_1_1", DeployedFleetType.Marauder, 0)
        };
        var report = new BattleTargetData(specs.GetPVPBandingData(), OrvexApp.Service<TerritoryCaptureService>(), OrvexApp.Service<WaveDefenseService>());
        var gate = new MultiTargetArmadasInfo { Size = 3, Wins = [me], Losses = [] };
        report.ResetData(new BattleResultData(result, gate, specs.GetResourceSpecs(), OrvexApp.Service<GameWorldService>(), OrvexApp.Service<DeploymentService>(),
            OrvexApp.Service<OfficerService>(), OrvexApp.Service<UserProfileService>(), OrvexApp.Service<AllianceServerService>(), specs), null, null);
        return report;
    }

    static FleetData Side(long fleet, long ship, string owner, DeployedFleetType type, long hullLeft, params long[] officers)
    {
        var specs = OrvexApp.Service<SpecService>();
        var hull = specs.GetHull(specs.HullIds.First())!;
        var names = new IdRefs { LocaId = 7007 };
        var record = new DeployedFleetJSON
        {
            FleetId = fleet, Uid = owner, FleetType = type, ShipIds = [ship], HullIds = [hull.Id], Attributes = [], Stats = [], ActiveBuffs = [], ShipAttributes = [], ShipStats = [],
            ShipTiers = new() { [ship] = 1 }, ShipLevels = new() { [ship] = 1 }, ShipLevelPercentages = new() { [ship] = 0.5f }, ShipComponents = new() { [ship] = [.. hull.ComponentDefaults] }
        };
        return new FleetData
        {
            FleetsOfficers = new() { [fleet] = [.. officers.Select(static officer => new BridgeOfficer { ID = officer, Level = 8, Rank = 2 })] },
            DeployedFleets = new() { [fleet] = record }, DeployedFleetsData = [OrvexApp.Service<DeploymentService>().CreateFleetDeployedData(record, names)],
            RefIds = names, ShipIds = [ship],
            HullIds = [hull.Id], InitialShipHps = [720], FinalShipHps = [hullLeft], MaxShipHps = [720], InitialShipShps = [520], FinalShipShps = [400], MaxShipShps = [520], CargoMax = 400,
            InitialShipLevels = [1], FinalShipLevels = [2], InitialShipLevelPercentages = [0.5f], FinalShipLevelPercentages = [0.6f]
        };
    }
}
