using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>The player has gathered three fleets against a giant, and lost the first of them.</summary>
public sealed class BattleReportViewControllerSample : ScreenSample
{
    // A captain's manoeuvre, a wild machine, a round in which each side fires once, and one in which the second ship is destroyed.
    const string Log = "-96 -90 -88 11 -86 1792545167 703051 0.32 -85 -87 -84 11 -82 807 710073 0.066 -81 -83 -98 11 1 22 -95 0.5 -99 -98 11 1 22 1 0 1 0 0 340 180 0 1234 0 0 -99 -98 22 1 11 1 0 1 1 56 664 120 0 40 0 0 -99 -89 -97 "
        + "-96 -90 -98 11 1 22 1 0 1 1 340 0 0 0 80 0 0 -99 -89 -97";

    public override object Make()
    {
        var (me, specs) = (OrvexApp.Service<UserProfileService>().GetLocalUserProfile()!.UserId, OrvexApp.Service<SpecService>());
        var result = new BattleResult
        {
            ID = 1, BattleType = BattleType.ARMADA_MARAUDER, InitiatorWins = true, InitiatorId = me, TargetId = "mar_1_1", BattleLog = Log.Split(' '), BattleStartTime = DateTimeUtils.UtcNow.AddHours(-1),
            SystemID = OrvexApp.Service<StarbaseService>().GetStarbaseAddress().System, ResourcesTransferred = (specs.GetResourceSpecs()?.Keys ?? []).Take(3)
                .ToDictionary(id => id, id => 1200 + (int)id),
            InitiatorFleetData = Side(me, DeployedFleetType.Player, specs.GetHull(specs.HullIds.First())!, [11, 12, 13], [0, 664, 720], [1792545167, 266002632, 871947321]),
            TargetFleetData = Side("mar_1_1", DeployedFleetType.Marauder, specs.HullIds.Select(specs.GetHull).First(static hull => hull!.Type == HullType.ArmadaTarget)!, [22], [0], [])
        };
        var report = new BattleTargetData(specs.GetPVPBandingData(), OrvexApp.Service<TerritoryCaptureService>(), OrvexApp.Service<WaveDefenseService>());
        var gate = new MultiTargetArmadasInfo { Size = 3, Wins = [me], Losses = [] };
        report.ResetData(new BattleResultData(result, gate, specs.GetResourceSpecs(), OrvexApp.Service<GameWorldService>(), OrvexApp.Service<DeploymentService>(),
            OrvexApp.Service<OfficerService>(), OrvexApp.Service<UserProfileService>(), OrvexApp.Service<AllianceServerService>(), specs), null, null);
        return report;
    }

    /// <param name="ships">Each is a fleet of its own, with the same number.</param>
    /// <param name="officers">Of the first.</param>
    static FleetData Side(string owner, DeployedFleetType type, HullSpec hull, long[] ships, long[] hullsLeft, long[] officers)
    {
        var names = new IdRefs { LocaId = 7021 };
        var records = ships.ToDictionary(static ship => ship, ship => new DeployedFleetJSON
        {
            FleetId = ship, Uid = owner, FleetType = type, ShipIds = [ship], HullIds = [hull.Id], Attributes = [], Stats = [], ActiveBuffs = [], ShipAttributes = [], ShipStats = [],
            ShipTiers = new() { [ship] = 1 }, ShipLevels = new() { [ship] = 1 }, ShipLevelPercentages = new() { [ship] = 0.5f }, ShipComponents = new() { [ship] = [.. hull.ComponentDefaults] }
        });
        return new FleetData
        {
            FleetsOfficers = new() { [ships[0]] = [.. officers.Select(static officer => new BridgeOfficer { ID = officer, Level = 8, Rank = 2 })] },
            DeployedFleets = records, DeployedFleetsData = [.. records.Values.Select(record => OrvexApp.Service<DeploymentService>().CreateFleetDeployedData(record, names))],
            RefIds = names, ShipIds = ships, HullIds = Each(hull.Id), InitialShipHps = Each(720L), FinalShipHps = hullsLeft, MaxShipHps = Each(720L),
            InitialShipShps = Each(520L), FinalShipShps = Each(400L), MaxShipShps = Each(520L), CargoMax = 400, CargoMaxList = [.. Each(400)],
            InitialShipLevels = Each(1), FinalShipLevels = Each(2), InitialShipLevelPercentages = Each(0.5f), FinalShipLevelPercentages = Each(0.6f)
        };

        T[] Each<T>(T value) => [.. ships.Select(_ => value)];
    }
}
