using System.Linq;
using Google.Protobuf;
using Vantro.Networking.Core;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Fleets;

public class ShipRecordTests
{
    static readonly ComponentSpec Weapon = new()
    {
        Type = ComponentType.Weapon, WeaponSpec = new WeaponSpec { Attack = new WeaponSpec.Types.Attack { MinimumDamage = 90, Penetration = 7, Modulation = 0.5f } }
    };

    static readonly ComponentSpec Miner = new()
    {
        Type = ComponentType.Special, SpecialSpec = new SpecialSpec { Stats = { new SpecialSpec.Types.Stat { StatId = 3, Value = 2 }, new SpecialSpec.Types.Stat { Value = 0.25f } } }
    };

    /// <summary>Nothing there and no such thing look different.</summary>
    [Fact]
    public void AComponentShowsWhatItHas()
    {
        Assert.Equal(90, Weapon.GetStat(StatType.MinDamage).MaxValue);
        Assert.Same(Weapon.GetStat(StatType.Penetration), Weapon.GetStat(StatType.ArmorPierce));
        Assert.Equal(0.25, Miner.GetStat(StatType.MiningBonus).CurrentValue);
        Assert.Same(ProgressData.Zero, Weapon.GetStat(StatType.HullHP));
        Assert.Same(ProgressData.Null, Weapon.GetStat(StatType.XP));
    }

    [Fact]
    public void ABlueprintShowsTheShipThatItBuilds()
    {
        var parts = new ComponentSpec[ComponentLayout.Layout.Length];
        (parts[ComponentLayout.WeaponSlots[0]], parts[^1]) = (Weapon, Miner);
        var blueprint = new BlueprintSpec { Hull = new HullSpec { AttackRating = 40, RatingMax = 100, DefenseRating = 30, HealthRating = 20 } };
        blueprint.ResolveReferences(parts);

        Assert.Equal((7, 0.5, 1), (blueprint.GetStat(StatType.ArmorPierce).CurrentValue, blueprint.GetStat(StatType.ShieldPierce).CurrentValue, blueprint.GetStat(StatType.ShieldPierce).MaxValue));
        Assert.Equal((40, 100), (blueprint.GetStat(StatType.Attack).CurrentValue, blueprint.GetStat(StatType.Attack).MaxValue));
        Assert.Equal(90, blueprint.GetStat(StatType.ShipStrength).CurrentValue);
        Assert.Equal(0, blueprint.GetStat(StatType.Absorption).CurrentValue);

        // Without weapons there is no mean of them.
        blueprint.ResolveReferences([]);
        Assert.Equal(0, blueprint.GetStat(StatType.Accuracy).CurrentValue);
    }

    [Theory]
    [InlineData(0, 0, 0, InventoryItem.BlueprintState.Locked)]
    [InlineData(2, 3, 0, InventoryItem.BlueprintState.IncompleteBlueprints)]
    [InlineData(2, 3, 5, InventoryItem.BlueprintState.IncompleteSchematics)]
    [InlineData(3, 3, 0, InventoryItem.BlueprintState.UnlockedBlueprints)]
    [InlineData(5, 3, 7, InventoryItem.BlueprintState.UnlockedSchematics)]
    public void PartsCompleteABlueprint(long owned, int needed, long consumable, InventoryItem.BlueprintState state) =>
        Assert.Equal(state, new InventoryItem { Count = owned, BlueprintSpec = new BlueprintSpec { PartsNeeded = needed, Consumable = consumable } }.GetBlueprintState());

    [Theory]
    [InlineData(HullType.Destroyer, HullType.Battleship)]
    [InlineData(HullType.Battleship, HullType.Explorer)]
    [InlineData(HullType.Explorer, HullType.Destroyer)]
    public void ThreeTypesBeatEachOtherInACircle(HullType winner, HullType loser)
    {
        Assert.Equal(HullComparisonResult.BETTER, HullSpec.CompareHullTypes(winner, loser));
        Assert.Equal(HullComparisonResult.WORSE, HullSpec.CompareHullTypes(loser, winner));
        Assert.Equal(HullComparisonResult.EQUAL, HullSpec.CompareHullTypes(winner, HullType.Survey));
    }

    [Fact]
    public void AScannedFleetGivesItsShipsWhatItsTablesSay()
    {
        var sent = new DeployedFleet
        {
            Uid = "somebody", ShipIds = { 7, 9 }, HullIds = { 101, 102 }, ShipTiers = { { 7, 1 }, { 9, 4 } }, ShipLevels = { { 7, 5 }, { 9, 20 } },
            ShipLevelPercentages = { { 7, 0 }, { 9, 0.5f } }, DeployedShips = { { 7, new DeployedShip() }, { 9, new DeployedShip { ComponentIds = { 3 } } } },
            ShipAttributes = { { 7, new ShipAttributes() }, { 9, new ShipAttributes() } }, ShipStats = { { 7, new ShipAttributes() }, { 9, new ShipAttributes { ShipAttributes_ = { { 62, 8 } } } } }
        };
        // Whoever sends it knows nothing of the view.
        var fleet = DeployedFleet.Parser.ParseFrom(sent.ToByteArray());
        var ship = fleet.Ships[9];
        Assert.Equal((9, 102, 4, 20, 0.5f, 8f), (ship.Id, ship.HullId, ship.Tier, ship.Level, ship.LevelPercentage, ship.Stats![62]));

        var platform = new DeployedFleet(fleet, ship);
        Assert.Equal([102], platform.FleetHullIds);
        Assert.Same(ship, platform.Ships.Values.Single());
    }

    [Theory]
    [InlineData(UserProfileDataType.LocalPlayer, UserProfileDataType.OtherPlayer, FleetArmadaCategory.Regular, ArmadaRelationType.OwnedByLocalPlayer)]
    [InlineData(UserProfileDataType.LocalPlayer, UserProfileDataType.OtherPlayer, FleetArmadaCategory.Solo, ArmadaRelationType.OwnedByLocalPlayerSolo)]
    [InlineData(UserProfileDataType.OtherPlayer, UserProfileDataType.LocalPlayer, FleetArmadaCategory.Solo, ArmadaRelationType.HostileToLocalPlayerSolo)]
    [InlineData(UserProfileDataType.OtherPlayer, UserProfileDataType.OtherPlayer, FleetArmadaCategory.Solo, ArmadaRelationType.Neutral)]
    public void AnArmadaIsColouredByWhomItConcerns(UserProfileDataType owner, UserProfileDataType target, FleetArmadaCategory category, ArmadaRelationType relation)
    {
        var armada = new ArmadaAttack { Target = new ArmadaTargetInfo { Category = category } };
        Assert.Equal(ArmadaRelationType.Unknown, armada.RelationType);
        armada.SetUserProfiles(new UserProfile { UserId = "a", ProfileType = owner }, new UserProfile { UserId = "b", ProfileType = target });
        Assert.Equal(relation, armada.RelationType);
    }

    [Fact]
    public void ANewerArmadaReplacesTheMembers()
    {
        // A push may leave out what is empty.
        var armada = new ArmadaAttack(new ArmadaAttackJSON { Id = 4 });
        armada.MergeFrom(new ArmadaAttack { MemberFleetIds = { 1, 2 } });
        armada.MergeFrom(new ArmadaAttack { MemberFleetIds = { 3 } });
        Assert.Equal([3], armada.MemberFleetIds);
        Assert.Equal("", armada.OwnerId);
    }

    [Theory]
    [InlineData(600, 0)]
    [InlineData(0, 0)]
    [InlineData(-30, 200)]
    [InlineData(-90, 400)]
    public void AShieldStaysWithinItsRangeAlsoWhenTheServersClockIsAhead(int damagedIn, double left) =>
        Assert.Equal(left, ShieldHealthProgressData.Regenerate(400, 400, DateTimeUtils.UtcNow.AddSeconds(damagedIn), 60), 0.5);
}
