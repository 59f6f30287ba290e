/*
 * Checks where an objective's button leads and how far ahead a mission's path can be shown. The
 * first theory builds an objective from a type, a domain and action, and optional attributes, then
 * compares its status, target address and target position before and after it becomes active. The
 * second turns a short text into linked objectives and lets AddNextObjectives extend a list from
 * the first one. The static attributes are shared between rows and compared by reference, so they
 * must not be copied or changed.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Attributes = Vantro.OrvexServer.Models.MissionObjective.Types;

namespace Vantro.Client.Tests.Model;

public class ObjectiveTests
{
    const long Star = 12;
    /// <summary>
    /// Serves both as an NPC id that isn't known and as the system of an address that couldn't be
    /// found.
    /// </summary>
    const long Nobody = -1;

    static readonly Attributes.MissionAttributes Place = new() { TargetDestinationAttributes = new() { TargetSystem = Star, TargetX = 3, TargetY = 4 } };
    static readonly Attributes.MissionAttributes Hostile = new() { DefeatNpcInstantiatedAttribues = new() { NpcId = 7, TargetSystem = Star, TargetX = 3, TargetY = 4 } };
    static readonly Attributes.MissionAttributes UnknownHostile = new() { DefeatNpcInstantiatedAttribues = new() { NpcId = Nobody, TargetSystem = Star } };
    static readonly Attributes.MissionAttributes Hunt = new() { DefeatNpcGlobalAttribues = new() { TargetSystem = Star, Level = 5 } };

    /// <summary>
    /// Rows hold type, domain, action, attributes, expected status and expected system. Some pair a
    /// type with another type's attributes, which leaves no target. Status and target are separate
    /// results: a destination with the domain "ship" is Unsupported yet still has its system. An
    /// unknown hostile blocks "attack" and gives no address, while "view" on the same attributes is
    /// Ready and leads to the star.
    /// </summary>
    public static TheoryData<ObjectiveType, string, string, Attributes.MissionAttributes?, ActionStatus, long> Kinds => new()
    {
        { ObjectiveType.TargetDestination, "poi", "view", Place, ActionStatus.Ready, Star },
        { ObjectiveType.TargetDestination, "ship", "view", Place, ActionStatus.Unsupported, Star },
        { ObjectiveType.TargetDestination, "poi", "view", Hostile, ActionStatus.Disabled, Nobody },
        { ObjectiveType.DefeatNpcInstantiated, "poi", "attack", Hostile, ActionStatus.Ready, Star },
        { ObjectiveType.DefeatNpcInstantiated, "poi", "attack", UnknownHostile, ActionStatus.Disabled_Requirement, Nobody },
        { ObjectiveType.DefeatNpcInstantiated, "ship", "view", UnknownHostile, ActionStatus.Ready, Star },
        { ObjectiveType.DefeatNpcInstantiated, "poi", "attack", Place, ActionStatus.Disabled_Requirement, Nobody },
        { ObjectiveType.DefeatNpcGlobal, "poi", "attack", Hunt, ActionStatus.Ready, Star },
        { ObjectiveType.DefeatFactionShips, "poi", "attack", null, ActionStatus.Ready_InvalidState, Nobody },
        { ObjectiveType.StartMining, "resources", "purchase", null, ActionStatus.Ready_InvalidState, Nobody },
        { ObjectiveType.MineResources, "poi", "harvest", new() { MineResourcesAttribues = new() { TargetSystem = Star, TargetNode = 1 } }, ActionStatus.Ready, Star },
        { ObjectiveType.ReturnFleetToStation, "ship", "recall", null, ActionStatus.Ready, Nobody },
        { ObjectiveType.BuildFromBlueprint, "ship", "purchase", null, ActionStatus.Ready, Nobody },
        { ObjectiveType.UpgradeShip, "ship", "promote", null, ActionStatus.Ready, Nobody },
        { ObjectiveType.RecruitNewOfficer, "officers", "purchase", null, ActionStatus.Ready, Nobody },
        { ObjectiveType.DilemmaObjective, "dialogues", "manage", null, ActionStatus.Unsupported, Nobody },
        { (ObjectiveType)99, "poi", "view", null, ActionStatus.Unsupported, Nobody }
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void GoLeadsWhereTheObjectiveIs(ObjectiveType type, string domain, string action, Attributes.MissionAttributes? attributes, ActionStatus status, long system)
    {
        var objective = new MissionObjective
        {
            Type = type,
            WireAttributes = attributes,
            Metadata = new MissionObjectiveMetaData { ActionSpec = new ActionSpec { Domain = domain, ActionType = action } }
        };
        var context = new ServerContext();
        // Registered before InitializeRequirements, which is handed this same collection of
        // services.
        context.Api.Services.RegisterService(new GameWorldService(context));
        objective.InitializeRequirements(context.Api.Services);
        // Until the server reports the objective as active, its status is Unsupported in every
        // row, whatever its type or attributes.
        Assert.Equal(ActionStatus.Unsupported, objective.GetActionStatus(action));

        objective.UpdateActiveObjective(new ActiveObjective { State = ObjectiveState.Active }, new ActiveMission());
        Assert.Equal(status, objective.GetActionStatus(action));
        // The address is found exactly when a system is expected, and on failure its System reads
        // -1, so one tuple covers both outcomes.
        Assert.Equal((system != Nobody, system), (objective.TryGetTargetAddress(out var address), address.System));
        // The map's TargetY of 4 comes back as Z in the solar system. && binds before || and both
        // before ?:, so 4 is expected for Place with a system or for Hostile under its own type,
        // and 0 elsewhere, including where no position is found.
        Assert.Equal(attributes == Place && system == Star || attributes == Hostile && type == ObjectiveType.DefeatNpcInstantiated ? 4 : 0,
            objective.TryGetTargetPosition(NodeDepth.SolarSystem, out var position) ? position.Z : 0);
    }

    /// <summary>What the player isn't told beforehand is one entry, and a chain that bites its tail ends.</summary>
    [Theory]
    [InlineData("1>2 2>3 3", "1 2 3")]
    [InlineData("1>2 2>3,4 3 4", "1 2 0")]
    [InlineData("1>2 2>1", "1 2")]
    [InlineData("1>7", "1")]
    public void TheWayIsKnownUpToTheNextDecision(string chain, string seen)
    {
        // A step reads "id>next,next": "2>3,4" is objective 2 with two ways on, and a bare "3" has
        // none. With two ways on, the path gets a single entry with id 0 and stops. An id that
        // isn't in the list, such as 7, adds nothing.
        var objectives = chain.Split(' ').Select(static step => step.Split('>')).Select(IMissionObjective (step) =>
        {
            var objective = new MissionObjective { Id = long.Parse(step[0]) };
            objective.CompletionOptions.Add(step.Skip(1).SelectMany(static next => next.Split(',')).Select(long.Parse));
            return objective;
        }).ToList();
        // The list starts with the first objective because AddNextObjectives adds just those that
        // follow.
        var way = new List<IMissionObjective> { objectives[0] };
        MissionObjectiveExtensions.AddNextObjectives(way, objectives[0], objectives);
        Assert.Equal(seen, string.Join(' ', way.Select(static objective => objective.Id)));
    }
}
