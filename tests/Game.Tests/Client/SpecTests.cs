using System.Linq;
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
            Assert.NotNull(hull.ShipTierSpec);
            Assert.Equal(hull.ComponentDefaults.Count(id => id != ComponentLayout.EmptySlot), specs.GetComponentSpecs(hull.ComponentDefaults).Count(spec => spec != null));
            Assert.Same(hull, specs.GetHullFromArtId((int)specs.GetArtId(hull.Id)));
        });
        Assert.Empty(Errors);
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
}
