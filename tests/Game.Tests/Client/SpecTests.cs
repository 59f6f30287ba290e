using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the server ships, as the client's features will ask for it.</summary>
public sealed class SpecTests : ClientBench
{
    [Fact]
    public void EveryHullFliesWithItsOwnComponents()
    {
        StaticSync();
        var specs = Service<SpecService>();
        var hulls = specs.GetHulls(specs.HullIds.ToList());

        Assert.NotEmpty(hulls);
        Assert.All(hulls, hull =>
        {
            Assert.NotNull(hull!.ShipTierSpec);
            Assert.Equal(hull.ComponentDefaults.Count(id => id != ComponentLayout.EmptySlot), specs.GetComponentSpecs(hull.ComponentDefaults).Count(spec => spec != null));
            Assert.Same(hull, specs.GetHullFromArtId((int)specs.GetArtId(hull.Id)));
        });
        Assert.Empty(Errors);
    }

    /// <summary>A machine whose battery was empty begins far in the past, and officers whose day is still to come would exist for nobody there.</summary>
    [Fact]
    public void OfficersAreThereWhateverTheClockSays()
    {
        StaticSync();
        Assert.All(Service<SpecService>().GetOfficerSpecs(respectValidFrom: false), static officer => Assert.True(officer.ValidFromDateTime < new DateTime(2000, 1, 1)));
    }

    /// <summary>Whoever wants one more never pays much more, nor less.</summary>
    [Fact]
    public void PricesGrowWithoutSteps()
    {
        StaticSync();
        var specs = Service<SpecService>();
        var rates = Enumerable.Range(0, 300).Where(id => specs.TryGetResourceConversionSpec(id, out _)).Select(id =>
        {
            specs.TryGetResourceConversionSpec(id, out var spec);
            return spec!.Rates;
        }).ToList();
        Assert.NotEmpty(rates);
        Assert.All(rates, rate => Assert.All(rate, step => Assert.InRange(PriceOf((long)step.Threshold, rate) / PriceOf((long)step.Threshold - 1, rate), 0.99, 1.01)));

        static double PriceOf(long amount, IList<ResourceConversionRate> rates) => amount * (double)ResourcesUtilities.InterpolateConversionMultiplier(amount, rates);
    }

    [Fact]
    public void APriceThatIsGivenItsOwnLinesStaysAsItIs()
    {
        StaticSync();
        var spec = Service<SpecService>().GetResourceSpec(2)!;
        var price = new CostList();
        price.UpdateList([new MutableResourceData(spec, 5)], Service<ResourcesService>());
        price.UpdateList(price.Select(line => line.MutableCost!).ToList(), Service<ResourcesService>());
        Assert.Equal(5, price.Single().Cost.Amount);
        Assert.Contains(new ResourceData(spec, 5), new HashSet<ResourceData> { price.Single().Cost });
    }

    [Theory]
    [InlineData(1201, 5, true)]
    [InlineData(-1, 5, false)]
    [InlineData(1201, null, false)]
    public void AStationWithoutAShieldMayHaveARecordOfOne(long resource, int? started, bool isShield)
    {
        var record = new PlayerShield
        {
            PeaceShieldResourceId = resource, ShieldStart = started == null ? default : DateTimeUtils.UtcNow.AddMinutes(-started.Value),
            ExpiryTime = DateTimeUtils.UtcNow.AddHours(1)
        };
        Assert.Equal(isShield, Service<SpecService>().GetShieldData(record)?.IsShieldActive == true);
    }

    [Fact]
    public void ModulesOfPlayersAndAlliancesAreKeptApart()
    {
        StaticSync();
        var specs = Service<SpecService>();

        Assert.NotEmpty(specs.GetModuleIds());
        Assert.All(specs.GetModuleIds(), id => Assert.True(id <= 999 && specs.GetStarbaseSpec(id) != null));
        Assert.All(specs.GetAllianceModuleIds(), id => Assert.True(id > 999));
    }

    [Fact]
    public void AShipIsAsGoodAsItsParts()
    {
        StaticSync();
        var specs = Service<SpecService>();
        var hull = specs.GetHull(specs.HullIds.First())!;
        var parts = hull.ComponentDefaults.ToList();
        var (armor, weapon) = (specs.GetComponentSlotIndex(ComponentType.Armor), specs.GetComponentSlotIndex(ComponentType.Weapon));
        Assert.Equal(hull.HullHp + specs.GetComponentSpec(parts[armor])!.ArmorSpec.Hp, specs.CalculateHullHp(parts, hull.Id));
        Assert.True(specs.CalculateMinDamage(parts, weapon, hull.Id) > 0);
        Assert.Empty(Errors);

        parts[weapon] = parts[armor];
        parts[armor] = ComponentLayout.EmptySlot;
        Assert.Equal(hull.HullHp, specs.CalculateHullHp(parts, hull.Id));
        Assert.Equal(0, specs.CalculateMinDamage(parts, weapon, hull.Id));
        Assert.Contains("does NOT match type", Assert.Single(Errors));
    }

    [Fact]
    public void EveryKindOfJobHasAPriceForItsTime()
    {
        StaticSync();
        var specs = Service<SpecService>();
        JobType[] kinds =
        [
            JobType.ShipConstruction, JobType.ComponentConstruction, JobType.Research, JobType.StarbaseConstruction, JobType.RepairFleet,
            JobType.StarbaseRepair, JobType.AllianceContributionCooldown, JobType.ShipTierUp, JobType.ShipScrap, JobType.AwayAssignment,
        ];

        Assert.All(kinds, kind =>
        {
            Assert.Equal(specs.GetResourceConfig()!.HardCurrencyId, specs.GetJobSpeedupResourceSpec((int)kind)!.Costs.Single().ResourceId);
            Assert.All([0, 1], generation => Assert.NotEmpty(specs.GetTimeConversionSpec(kind, generation)!.Rates));
        });
        Assert.Empty(Errors);
    }

    [Fact]
    public void OfficersStayHiddenUntilTheirDay()
    {
        var now = DateTimeUtils.UtcNow;
        var specs = Service<SpecService>();
        var table = new StaticSyncOfficerSpecsResponse();
        foreach (var (id, hours) in new[] { (1, -24), (2, 2), (3, 5) })
        {
            table.OfficerSpecs[id] = new OfficerSpec { Id = id, SynergyId = 7, ValidFrom = Timestamp.FromDateTime(now.AddHours(hours)) };
        }

        specs.ParseBinaryObject(new EntityGroup { Type = EntityGroup.Types.Type.OfficerSpecs, Group = table.ToByteString() }, false);
        Assert.Equal([1], specs.GetOfficerSpecs(true).Select(officer => officer.Id));
        Assert.Equal(3, specs.GetOfficerSpecs(false).Count);

        var (lastCheck, next) = (now, default(DateTime));
        specs.NewOfficersNowVisible(now, ref lastCheck, ref next);
        Assert.Equal(now.AddHours(2), next);

        var group = specs.GetOfficerSpecsOfSynergyGroup(7, true);
        Step(seconds: 3 * 3600);
        Assert.Same(group, specs.GetOfficerSpecsOfSynergyGroup(7, true));
        Assert.Equal([1, 2], group.Select(officer => officer.Id));
    }
}
