using Vantro.Client.Tests.Core;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Model;

public class BattleLogTests
{
    [Fact]
    public void ALogBecomesRoundsWithShotsChargesAndAbilities()
    {
        var result = new BattleResult
        {
            InitiatorFleetData = Side(fleet: 1, "attacker", ship: 11, hull: 101),
            TargetFleetData = Side(fleet: 2, "defender", ship: 22, hull: 202),
            BattleLog =
            [
                "-96", "-90",

                // What fires is told once more when it takes effect.
                "-93", "11", "-91", "5", "6", "0.5", "-92", "-94",
                "-88", "11", "-86", "5", "6", "0.5", "-85", "22", "-86", "7", "8", "", "-85", "-87",
                "-98", "22", "900", "11", "0.9", "0.1", "1", "0", "12.9", "80", "5", "0", "3", "2", "1", "77", "-99",
                "-89", "-90",
                "11", "901", "22", "-95", "40", "-99",
                "-84", "11", "-82", "9", "10", "2", "-81", "-83",
                "-98", "broken", "902", "22", "-99",
                "-89", "-97", "-96", "-97"
            ]
        };

        using var log = new RecordedLog();
        var rounds = result.GetBattleLog().BattleRounds;
        Assert.Equal(2, rounds.Count);
        var first = rounds[0].SubRounds[0].RoundEvents;
        Assert.Equal(3, first.Count);
        Assert.True(first[0] is OfficerEvent { ShipId: 11, AbilityOwnerId: 5, AbilityId: 6, AbilityValue: 0.5f });
        Assert.True(first[1] is OfficerEvent { ShipId: 22, AbilityOwnerId: 7, AbilityValue: 0 });
        Assert.True(first[2] is BattleAttack
        {
            AttackingShip: 22, FleetId: 2, UserId: "defender", AttackingHullId: 202, TargetHullId: 101, WeaponID: 900, ShotHit: true, IsCritical: false,
            HPDamage: 12, RemainingHP: 80, ShieldDamage: 5, MitigatedDamage: 3, QuarrantDamage: 2, MitigatedQuarrantDamage: 1, IsCharging: false
        });

        var second = rounds[0].SubRounds[1].RoundEvents;
        Assert.True(second[0] is BattleAttack { IsCharging: true, ChargePercentage: 40, AttackingShip: 11, WeaponID: 901, TargetShip: 22, FleetId: 1 });
        Assert.True(second[1] is ForbiddenTechEvent { ShipId: 11, AbilityOwnerId: 9, AbilityId: 10, AbilityValue: 2 });
        Assert.True(second[2] is BattleAttack { AttackingShip: 0, WeaponID: 902, FleetId: -1 });
        Assert.Equal("Could not parse", Assert.Single(log.Lines));
        Assert.Same(result.GetBattleLog(), result.GetBattleLog());
    }

    static FleetData Side(long fleet, string user, long ship, long hull) => new()
    {
        ShipIds = [ship], HullIds = [hull], DeployedFleets = new() { [fleet] = new DeployedFleetJSON { Uid = user, ShipIds = [ship] } }
    };
}
