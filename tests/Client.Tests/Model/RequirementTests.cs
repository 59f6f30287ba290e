/*
 * Checks the defaults of requirements and the choice of a transfer's cost by level. A requirement
 * that has a type but nothing to test it against counts as unmet, and a list is met when none of
 * its entries fails.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Model;

public class RequirementTests
{
    [Fact]
    public void WhatIsNotBoundIsNotMet()
    {
        foreach (var type in System.Enum.GetValues<RequirementType>())
        {
            var requirement = new Requirement { Type = type };
            Assert.Equal(type == RequirementType.None, requirement.IsMet);
            Assert.Equal((-1, ActionStatus.Disabled_Requirement), (requirement.LocaId, requirement.StateIfNotMet));
        }

        Assert.False(new Requirement { Type = (RequirementType)9 }.IsMet);
        // An empty list is met.
        Assert.True(new RequirementList().IsMet);

        // A new Requirement has the type None and is met, so two of three count and the list as a
        // whole fails.
        var mixed = new RequirementList([new Requirement(), new ModuleRequirement(null, 0), new Requirement()]);
        Assert.Equal((false, 2, 3), (mixed.IsMet, mixed.MetCount, mixed.TotalCount));
    }

    [Fact]
    public void ATransferCostsByLevel()
    {
        var config = new ServerTransferConfig { Costs = { new[] { 10, 20, 30 }.Select(level => new ServerTransferCost { ResourceId = level, MaxLevel = level }) } };
        config.Initialise(new Dictionary<long, ResourceSpec> { [20] = new() { Id = 20 } });
        // A cost holds up to and including its MaxLevel: 10 still pays with resource 10, while 11
        // moves on to 20. Only resource 20 was given a spec, so the others keep a null Spec, and
        // 30 can be acquired even so.
        foreach (var (level, resource, isSold) in new[] { (1, 10L, false), (10, 10, false), (11, 20, true), (30, 30, true) })
        {
            var cost = config.GetServerTransferCost(level, out var isAcquirable);
            Assert.Equal((resource, isSold, resource == 20), (cost!.ResourceId, isAcquirable, cost.Spec != null));
        }

        Assert.Null(config.GetServerTransferCost(31, out _));
    }
}
