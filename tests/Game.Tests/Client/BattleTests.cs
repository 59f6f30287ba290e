using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Fights, as both sides read of them.</summary>
public sealed class BattleTests : ClientBench
{
    private string Me => Service<UserProfileService>().GetLocalUserProfile()!.UserId;

    [Fact]
    public void BothSidesReadTheSameBattleTheirWay()
    {
        Enter();
        foreach (var type in new[] { BattleType.FLEET, BattleType.BASE, BattleType.ARMADA_BASE })
        {
            foreach (var iAttacked in new[] { true, false })
            {
                var header = Header(new JournalHeader { BattleType = type, InitiatorWins = true }, iAttacked);
                var report = Report(type, iAttacked);
                Assert.All(new IBattleResultHeader[] { header, report }, battle =>
                {
                    Assert.Equal((iAttacked, iAttacked, iAttacked ? BattleResultType.VICTORY : BattleResultType.DEFEAT),
                        (battle.IsPlayerInitiator, battle.IsPlayerWinner, battle.BattleResultType));
                    Assert.Equal(iAttacked ? 1 : 2, battle.PlayerFleetId);
                });
            }
        }
    }

    [Fact]
    public void OnlyAWinnerWhoIsNamedGetsTheChest()
    {
        Enter();
        var drop = new ChestDrop { ChestsGained = [Chest(70), Chest(71)], RecipientUserIds = ["somebody", Me] };
        Assert.Equal(71, Header(new JournalHeader { InitiatorWins = true, ChestDrop = drop }, true).UserChestId);
        Assert.Equal(-1, Header(new JournalHeader { InitiatorWins = true, ChestDrop = drop }, false).UserChestId);
        drop.RecipientUserIds = ["somebody"];
        Assert.False(Header(new JournalHeader { InitiatorWins = true, ChestDrop = drop }, true).HasReward);
        drop.RecipientUserIds = null;
        Assert.Equal(70, Header(new JournalHeader { InitiatorWins = true, ChestDrop = drop }, true).UserChestId);
    }

    [Theory]
    [InlineData(3, "", BattleResultType.DEFEAT)]
    [InlineData(3, "a b", BattleResultType.PARTIAL_VICTORY)]
    [InlineData(3, "a b c", BattleResultType.VICTORY)]
    public void SeveralTargetsCanBeWonInPart(int size, string wins, BattleResultType expected)
    {
        Enter();
        var header = Header(new JournalHeader
        {
            BattleType = BattleType.ARMADA_MARAUDER, Flags = BattleResultFlags.MULTI_TARGET_ARMADA, InitiatorWins = true,
            MultiTargetArmadaInfo = new MultiTargetArmadasInfo { Size = size, Wins = [.. wins.Split(' ', StringSplitOptions.RemoveEmptyEntries)] }
        }, true);
        Assert.Equal((BattleType.ARMADA_MTA, expected), (header.BattleType, header.BattleResultType));
    }

    [Fact]
    public void AReportShowsShipsBeforeAndAfterAndTellsEachLossOfAShieldOnce()
    {
        Enter();
        var report = Report(BattleType.FLEET, true,
            "-96", "-90",
            "-98", "11", "1", "22", "1", "0", "1", "0", "0", "50", "30", "0", "0", "0", "0", "-99",
            "-98", "11", "1", "22", "1", "0", "1", "1", "50", "0", "0", "0", "0", "0", "0", "-99",
            "-98", "999", "1", "22", "1", "0", "1", "1", "50", "0", "0", "0", "0", "0", "0", "-99");
        var target = new BattleTargetData(Service<SpecService>().GetPVPBandingData(), Service<TerritoryCaptureService>(), Service<WaveDefenseService>());
        target.ResetData(report, null, null);

        Assert.Equal([BattleActionType.RoundTitle, BattleActionType.Attack, BattleActionType.ShieldDepleted, BattleActionType.Attack, BattleActionType.CombatantDestroyed],
            target.BattleLog!.Cast<BattleAction>().Select(line => line.ActionType));
        Assert.Equal([true, true, false, true, false], target.BattleLog!.Cast<BattleAction>().Select(line => line.IsPlayerAction));

        var (mine, theirs) = (target.PlayerFleets[0], target.TargetFleets[0]);
        Assert.Equal((FleetState.Docked, FleetState.Destroyed), (mine.FleetState, theirs.FleetState));
        Assert.Equal((100, 0), (theirs.BattleFleetData!.StatsBeforeBattle.GetStat(StatType.CurrentHullHP).CurrentValue, theirs.StatComparison.GetStat(StatType.CurrentHullHP).CurrentValue));
        Assert.True(target is { DidPlayerWinBattle: true, IsStarbase: false, CanScan: false, IsEngagementViable: false, IsTargetLost: false });
        Assert.Equal(report.ID, ((ILocationData)target).ID);
    }

    [Fact]
    public void EachRoundBeginsWithWhatIsLeftOfBothSides()
    {
        Enter();
        var rounds = Report(BattleType.FLEET, true,
            "-96", "-90", "-98", "11", "1", "22", "1", "0", "1", "0", "50", "50", "30", "0", "0", "0", "0", "-99", "-89", "-97",
            "-96", "-90", "-98", "11", "1", "22", "1", "0", "1", "1", "50", "0", "0", "0", "0", "0", "0", "-99", "-89", "-97").BattleLogEntries
            .Cast<BattleAction>().Select(static line => line.ActionData).OfType<BattleRoundDivider>().ToList();
        Assert.Equal([new SideCondition(1, 1), new SideCondition(0.5f, 0)], rounds.Select(static round => round.Other));
        Assert.All(rounds, static round => Assert.Equal(new SideCondition(1, 1), round.Own));
    }

    [Theory]
    [InlineData(10, 4, 10, 20, true)]
    [InlineData(10, 4, 10, 6, false)]
    [InlineData(10, 4, 9, 5, false)]
    [InlineData(0, 0, 0, 20, false)]
    public void AWinnerWithAFullHoldReadsThatLootWasLeft(int size, int before, int after, int carried, bool expected)
    {
        Enter();
        var result = Result(BattleType.FLEET, true, 5);
        (result.InitiatorFleetData.InitialCargo, result.InitiatorFleetData.FinalCargo, result.TargetFleetData.InitialCargo) = (Hold(before), Hold(after), Hold(carried));
        result.InitiatorFleetData.CargoMax = size;
        var target = new BattleTargetData(Service<SpecService>().GetPVPBandingData(), Service<TerritoryCaptureService>(), Service<WaveDefenseService>());
        target.ResetData(Read(result), null, null);
        Assert.Equal(expected, target.HasLeftLoot);

        static Cargo Hold(long amount) => new() { Resources = new Dictionary<long, long> { [2] = amount } };
    }

    [Fact]
    public void TheServersListOfReportsTellsWhatIsNewAndWhatIsGone()
    {
        Enter();
        var reports = Service<BattleResultService>();
        var heard = new List<long>();
        BattleResultEvents.BattleResultHeadersReceivedEvent += header => heard.Add(header.ID);
        BattleResultEvents.HazardResultHeadersReceivedEvent += header => heard.Add(-header.ID);

        Receive((1, BattleType.FLEET), (2, BattleType.BASE), (3, BattleType.HAZARD));
        Receive((2, BattleType.BASE), (4, BattleType.FLEET), (3, BattleType.HAZARD));
        Receive();
        Assert.Equal([1, 2, -3, 4], heard);
        Assert.Equal([4, 2], reports.GetBattleReportHeaders().Select(header => header.ID));
        Assert.Equal([3], reports.GetHazardReportHeaders().Select(header => header.ID));

        // The oldest reports make room for new ones.
        Receive([.. Enumerable.Range(10, 21).Select(id => (id, BattleType.FLEET))]);
        foreach (var id in Enumerable.Range(10, 21))
            Connection.Models.NotifyModel(new JournalJSON { Result = Result(BattleType.FLEET, true, id) });
        Assert.Equal((false, true), (reports.TryGetBattleReport(10, out _), reports.TryGetBattleReport(30, out _)));
        Assert.Empty(Errors);

        void Receive(params (int Id, BattleType Type)[] battles) => Connection.Models.NotifyModel(new JournalHeadersJSON
        {
            Headers = [.. battles.Select(battle => new JournalHeader
            {
                ID = battle.Id, BattleType = battle.Type, BattleStartTime = DateTime.UnixEpoch.AddHours(battle.Id),
                FleetSummaries = battle.Type == BattleType.HAZARD ? [Summary(Me, 1)] : [Summary(Me, 1), Summary("somebody", 2)]
            })]
        });
    }

    [Fact]
    public void WhoAttacksAnAllianceMayBeUnknownYet()
    {
        Enter();
        Service<UserProfileService>().GetLocalUserProfile()!.AllianceId = 77;
        var station = new JournalFleetSummary { UserId = "77", FleetId = 2, DeployedFleetType = DeployedFleetType.Alliance };
        var assault = Read(new JournalHeader { BattleType = BattleType.ARMADA_ASB, FleetSummaries = [Summary("somebody", 1), station] });
        Assert.Null(assault.EnemyAllianceProfile);
        Assert.Empty(Errors);
    }

    private static InventoryItem Chest(long id) => new() { JsonParams = new ChestItemParamsJson { Id = id } };

    private BattleResultHeader Header(JournalHeader header, bool iAttacked)
    {
        header.FleetSummaries = [Summary(iAttacked ? Me : "somebody", 1), Summary(iAttacked ? "somebody" : Me, 2)];
        return Read(header);
    }

    private BattleResultHeader Read(JournalHeader header) =>
        new(header, Service<UserProfileService>(), Service<DeploymentService>(), Service<SpecService>(), Service<AllianceServerService>());

    private static JournalFleetSummary Summary(string owner, long fleet) => new() { UserId = owner, FleetId = fleet, DeployedFleetType = DeployedFleetType.Player };

    private BattleResultData Report(BattleType type, bool iAttacked, params string[] log) => Read(Result(type, iAttacked, 5, log));

    private BattleResultData Read(BattleResult result) => new(
        result, null, new Dictionary<long, ResourceSpec>(), Service<GameWorldService>(), Service<DeploymentService>(),
        Service<OfficerService>(), Service<UserProfileService>(), Service<AllianceServerService>(), Service<SpecService>());

    /// <summary>Fleet 1 with ship 11 destroys fleet 2 with ship 22.</summary>
    private BattleResult Result(BattleType type, bool iAttacked, long id, params string[] log)
    {
        var (me, other) = (Me, "somebody");
        return new BattleResult
        {
            ID = id, BattleType = type, InitiatorWins = true, SystemID = GalaxyNode.Galaxy.NodeIds[0], BattleLog = log,
            InitiatorId = iAttacked ? me : other, TargetId = iAttacked ? other : me,
            InitiatorFleetData = Side(1, 11, iAttacked ? me : other, 80), TargetFleetData = Side(2, 22, iAttacked ? other : me, 0)
        };
    }

    private FleetData Side(long fleet, long ship, string owner, long hullLeft)
    {
        var specs = Service<SpecService>();
        var hull = specs.GetHull(specs.HullIds.First())!;
        var record = new DeployedFleetJSON
        {
            FleetId = fleet, Uid = owner, FleetType = DeployedFleetType.Player, ShipIds = [ship], HullIds = [hull.Id], Attributes = [], Stats = [], ActiveBuffs = [],
            ShipTiers = new() { [ship] = 1 }, ShipLevels = new() { [ship] = 1 }, ShipLevelPercentages = new() { [ship] = 0.5f }, ShipAttributes = [], ShipStats = [],
            ShipComponents = new() { [ship] = [.. hull.ComponentDefaults] }
        };
        return new FleetData
        {
            DeployedFleets = new() { [fleet] = record }, DeployedFleetsData = [Service<DeploymentService>().CreateFleetDeployedData(record, null)],
            ShipIds = [ship], HullIds = [hull.Id], InitialShipHps = [100], FinalShipHps = [hullLeft], MaxShipHps = [100], InitialShipShps = [30], FinalShipShps = [0],
            MaxShipShps = [30], InitialShipLevels = [1], FinalShipLevels = [1], InitialShipLevelPercentages = [0.5f], FinalShipLevelPercentages = [0.6f], CargoMax = 10
        };
    }
}
