using System.Linq;
using System.Numerics;
using Do = Vantro.OrvexServer.Models.ActionType.Values;
using On = Vantro.OrvexServer.Models.Domain.Values;

namespace Vantro.OrvexServer.Models;

/// <summary>What the player has to do for an objective: whether it can be done now, with what, and where.</summary>
public partial class MissionObjective
{
    /// <summary>Null for what happens by itself, or in a dialogue.</summary>
    public ObjectiveActionRequirement? CreateActionRequirement(GSServiceRegistry serviceRegistry) => Type switch
    {
        ObjectiveType.DummyObjective or ObjectiveType.DilemmaObjective or ObjectiveType.AttackStarbase or ObjectiveType.CompleteFactionMissions => null,
        >= ObjectiveType.TargetDestination and <= ObjectiveType.DefeatChallengeNpcInstantiated => new ObjectiveActionRequirement(this, serviceRegistry),
        _ => null
    };

    /// <summary>
    /// The objective's kind says what it is about, its <see cref="ActionSpec"/> what "go" does for it. Where things are is looked up when somebody
    /// asks: at the start of the game much of the map isn't there yet.
    /// </summary>
    public sealed class ObjectiveActionRequirement(MissionObjective owner, GSServiceRegistry services) : OwnedActionRequirement<MissionObjective>(owner)
    {
        readonly int _domain = owner.TargetAction?.Domain ?? Domain.Invalid;
        readonly int _action = owner.TargetAction?.ActionType ?? ActionType.Invalid;

        // Null until the player gets to the objective.
        ActiveMission? _mission;

        Types.MissionAttributes? Wanted => _owner.Attributes;

        public override ActionStatus StateIfNotMet => (_owner.Type, _domain, _action) switch
        {
            (ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination, On.Poi, Do.View) => ActionStatus.Disabled,
            (ObjectiveType.StarbaseModuleLevel, On.Modules, Do.View) => ActionStatus.Disabled,
            (ObjectiveType.DefeatNpcInstantiated or ObjectiveType.DefeatChallengeNpcInstantiated, On.Poi or On.Ship, Do.Attack) => ActionStatus.Disabled_Requirement,
            (ObjectiveType.DefeatNpcGlobal or ObjectiveType.DefeatFactionShips, On.Poi or On.Ship, Do.Attack) => ActionStatus.Ready_InvalidState,
            (ObjectiveType.StartMining or ObjectiveType.MineResources or ObjectiveType.StockpileResources, On.Resources, Do.Purchase) => ActionStatus.Ready_InvalidState,
            (ObjectiveType.MineResources, On.Poi, Do.Harvest or Do.View) => ActionStatus.Ready_InvalidState,
            (ObjectiveType.ReturnFleetToStation, On.Ship, Do.Recall) => ActionStatus.Disabled,
            (ObjectiveType.BuildFromBlueprint, On.Ship, Do.Purchase) => ActionStatus.Disabled_Requirement,
            (ObjectiveType.UpgradeShip, On.Ship, Do.Recall or Do.Upgrade or Do.Promote or Do.Manage or Do.Purchase) => ActionStatus.Disabled,
            (ObjectiveType.RecruitNewOfficer or ObjectiveType.OfficerLevelAndRank, On.Officers, Do.Manage or Do.Purchase) => ActionStatus.Disabled,
            (ObjectiveType.AssignOfficerToDrydock, On.Officers, Do.Assign) => ActionStatus.Disabled,
            (ObjectiveType.JoinAlliance, On.Alliances, Do.Manage or Do.Purchase) => ActionStatus.Disabled,
            (ObjectiveType.DonateResources, On.Dialogues, Do.Purchase) => ActionStatus.Disabled,
            (ObjectiveType.MoveStarbase, On.Officers, _) => ActionStatus.Disabled,
            _ => ActionStatus.Unsupported
        };

        public IActionData? ActionTarget => _mission == null ? null : _owner.Type switch
        {
            ObjectiveType.StarbaseModuleLevel when Wanted?.StarbaseModuleLevelAttribues is { } wanted => services.GetRequiredService<StarbaseService>().GetModuleData((int)wanted.ModuleId),
            ObjectiveType.StarbaseModuleLevel => null,
            ObjectiveType.ReturnFleetToStation => _mission.AssignedFleet,
            _ => _owner
        };

        /// <summary>Null when nothing has to be given.</summary>
        public ResourceCostData? Cost
        {
            get
            {
                if (field != null || _owner.Type != ObjectiveType.DonateResources || Wanted?.DonateResourcesAttributes is not { } wanted)
                    return field;
                if (!services.GetRequiredService<ResourcesService>().TryGetVolatileCost(wanted.ResourceId, wanted.ResourceAmount, out field))
                    Debug.LogErrorFormat(LogGroup, "[MISSION OBJECTIVE] Resource cost {1} not valid for objective: {0} ", _owner.Id, wanted.ResourceId);
                return field;
            }
        }

        /// <summary>Null when it can be done anywhere, or not yet.</summary>
        public NodeAddress? TargetAddress => (_owner.Type, Wanted) switch
        {
            (ObjectiveType.TargetDestination, { TargetDestinationAttributes.TargetSystem: var system }) => new NodeAddress(system),
            (ObjectiveType.PlanetDestination, { PlanetDestinationAttributes.TargetSystem: var system }) => new NodeAddress(system),
            (ObjectiveType.DefeatNpcInstantiated, { DefeatNpcInstantiatedAttribues.TargetSystem: var system }) when IsMet => new NodeAddress(system),
            (ObjectiveType.DefeatChallengeNpcInstantiated, { DefeatChallengeNpcInstantiatedAttributes.TargetSystem: var system }) when IsMet => new NodeAddress(system),
            (ObjectiveType.DefeatNpcGlobal, { DefeatNpcGlobalAttribues.TargetSystem: var system }) when IsMet => new NodeAddress(system),
            (ObjectiveType.MineResources, { MineResourcesAttribues: { } mine }) when IsMet => new NodeAddress(mine.TargetSystem, mine.TargetNode),
            _ => null
        };

        /// <summary>Finds the place in its system. Hostiles that may be anywhere there are at its middle.</summary>
        public bool TryGetTargetPosition(out Vector3 position)
        {
            Vector3? place = (_owner.Type, Wanted) switch
            {
                (ObjectiveType.TargetDestination, { TargetDestinationAttributes: { } there }) => At(there.TargetX, there.TargetY),
                (ObjectiveType.PlanetDestination, { PlanetDestinationAttributes: { } there }) => At(there.TargetX, there.TargetY),
                (ObjectiveType.DefeatNpcInstantiated, { DefeatNpcInstantiatedAttribues: { } there }) when IsMet => At(there.TargetX, there.TargetY),
                (ObjectiveType.DefeatChallengeNpcInstantiated, { DefeatChallengeNpcInstantiatedAttributes: { } there }) when IsMet => At(there.TargetX, there.TargetY),
                (ObjectiveType.DefeatNpcGlobal, _) => Vector3.Zero,
                (ObjectiveType.MineResources, { MineResourcesAttribues: { } mine }) when IsMet =>
                    services.GetRequiredService<GameWorldService>().GetTreeNode(mine.TargetNode)?.Coords is { } coords ? At(coords.X, coords.Y) : Vector3.Zero,
                _ => null
            };
            position = place ?? default;
            return place != null;

            static Vector3 At(float x, float y) => new(x, 0, y);
        }

        public bool TryGetActionTargetId(out long id)
        {
            (id, var isThere) = (_owner.Type, Wanted) switch
            {
                (ObjectiveType.StarbaseModuleLevel, { StarbaseModuleLevelAttribues.ModuleId: var module }) => (module, module != NoTarget),
                (ObjectiveType.RecruitNewOfficer, { RecruitNewOfficerAttribues.OfficerId: var officer }) => Someone(officer),
                (ObjectiveType.OfficerLevelAndRank, { OfficerLevelAndRankAttributes.OfficerId: var officer }) => Someone(officer),
                (ObjectiveType.AssignOfficerToDrydock, { AssignOfficerToDrydockAttributes.OfficerId: var officer }) => Someone(officer),
                (ObjectiveType.JoinAlliance, { JoinAllianceAttribues.AllianceId: var alliance }) => Someone(alliance),
                _ => (NoTarget, false)
            };
            return isThere;

            // 0 is a module, but nobody.
            static (long, bool) Someone(long id) => (id, id is not (NoTarget or 0));
        }

        /// <summary>The player has come to the objective, or has left it.</summary>
        internal void UpdateAttribute(ActiveMission activeMission) => _mission = activeMission;

        protected override bool CheckIsMet() => _owner.TargetAction != null && (_owner.Type == ObjectiveType.ReturnFleetToStation || ActionTarget != null) &&
            (_owner.Type, _domain, _action, Wanted) switch
            {
                (ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination, On.Poi, Do.View, _) => TargetAddress is not null,
                (ObjectiveType.DefeatNpcInstantiated, On.Poi or On.Ship, Do.Attack, var wanted) => wanted?.DefeatNpcInstantiatedAttribues is { NpcId: not NoTarget },
                (ObjectiveType.DefeatNpcInstantiated, On.Poi or On.Ship, Do.View, var wanted) => wanted?.DefeatNpcInstantiatedAttribues is { TargetSystem: not NoTarget },
                (ObjectiveType.DefeatChallengeNpcInstantiated, On.Poi or On.Ship, Do.Attack, var wanted) => wanted?.DefeatChallengeNpcInstantiatedAttributes is { FleetId: not NoTarget },
                (ObjectiveType.DefeatChallengeNpcInstantiated, On.Poi or On.Ship, Do.View, var wanted) => wanted?.DefeatChallengeNpcInstantiatedAttributes is { TargetSystem: not NoTarget },
                (ObjectiveType.DefeatNpcGlobal, On.Poi, Do.Attack, var wanted) => wanted?.DefeatNpcGlobalAttribues is { TargetSystem: not NoTarget },
                (ObjectiveType.DefeatNpcGlobal, On.Poi or On.Ship, _, var wanted) => wanted?.DefeatNpcGlobalAttribues != null,
                (ObjectiveType.MineResources, On.Poi, Do.Harvest, _) => true,
                (ObjectiveType.MineResources, On.Poi, Do.View, var wanted) => wanted?.MineResourcesAttribues is { TargetSystem: not NoTarget },
                (ObjectiveType.StartMining or ObjectiveType.MineResources or ObjectiveType.StockpileResources or ObjectiveType.DefeatFactionShips, _, _, _) => false,
                (ObjectiveType.AssignOfficerToDrydock, On.Officers, Do.Assign, _) => IsCrewWanted(),
                (ObjectiveType.MoveStarbase, _, _, _) => true,
                // For all others it is enough that "go" leads where their kind wants to.
                _ => StateIfNotMet != ActionStatus.Unsupported
            };

        bool IsCrewWanted() => services.GetRequiredService<FleetService>().GetAllPlayerFleets().Any(static fleet => fleet is { HasShip: true, CanPerformFleetAction: true });
    }
}
