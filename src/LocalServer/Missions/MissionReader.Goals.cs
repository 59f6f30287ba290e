using System;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.Messages.GameServer;
using Attributes = Orvex.LocalServer.Messages.GameServer.MissionObjective.Types.MissionAttributes;
using Goal = (Orvex.LocalServer.Messages.GameServer.ObjectiveType Type, Orvex.LocalServer.Messages.GameServer.MissionObjective.Types.MissionAttributes Attributes, long Target);
using Types = Orvex.LocalServer.Messages.GameServer.MissionObjective.Types;

namespace Orvex.LocalServer.Missions;

/// <summary>What a mission can ask the player to do, and what the player must have before.</summary>
internal sealed partial class MissionReader
{
    private Goal ReadGoal(XElement goal) => goal.Name.LocalName switch
    {
        "reach" => Reach(goal),
        "visit" => Visit(goal, 1),
        "ring" => Visit(goal, Goals.ThereAndDone),
        "beat" => Beat(goal),
        "hunt" or "meet" => Hunt(goal),
        "fight" => Fight(goal),
        "serve" => Serve(goal),
        "dock" => Dock(goal),
        "mine" => Dig(goal),
        "donate" => Donate(goal),
        "store" => Store(goal),
        "raise" => Raise(goal),
        "settle" => (ObjectiveType.MoveStarbase, new() { MoveStarbaseAttributes = new() { MinimumSystemLevel = file.Read<int>(goal, "from") } }, 1),
        "build" => (ObjectiveType.BuildFromBlueprint, new() { BuildFromBlueprintAttribues = new() { BlueprintId = file.Read<long>(goal, "ship") } }, 1),
        "improve" => (ObjectiveType.UpgradeShip, new() { UpgradeShipAttributes = new() { ShipTier = file.Read<int>(goal, "tier"), ShipGrade = file.Read<int>(goal, "grade", 1) } }, 1),
        "recruit" => (ObjectiveType.RecruitNewOfficer, new() { RecruitNewOfficerAttribues = new() { OfficerId = Person(goal, "who")?.Id ?? 0 } }, 1),
        "seat" => (ObjectiveType.AssignOfficerToDrydock, new() { AssignOfficerToDrydockAttributes = new() { OfficerId = Person(goal, "who")?.Id ?? 0 } }, 1),
        "train" => Train(goal),
        "return" => Plain(goal, ObjectiveType.ReturnFleetToStation, new() { ReturnFleetToStationAttribues = new() }),
        "choose" => Plain(goal, ObjectiveType.DilemmaObjective, new() { DilemmaObjectiveAttribues = new() }),
        "duel" => Plain(goal, ObjectiveType.MinigameStage, new()),
        "learn" => Plain(goal, ObjectiveType.DummyObjective, new() { DummyObjectiveAttribues = new() }, "free"),
        _ => Unknown(goal),
    };

    private Goal Unknown(XElement goal)
    {
        file.Fault(goal, $"Nobody can be asked to <{goal.Name}>.");
        return default;
    }

    /// <summary>A goal without anything to say about it.</summary>
    private Goal Plain(XElement goal, ObjectiveType type, Attributes attributes, params ReadOnlySpan<string> names)
    {
        file.Allow(goal, ["next", "sticky", "side", "in", .. names]);
        return (type, attributes, 1);
    }

    private Goal Reach(XElement goal) =>
        (ObjectiveType.TargetDestination, new() { TargetDestinationAttributes = new() { TargetSystem = System(goal), ObjectiveRadius = Anywhere } }, 1);

    private Goal Visit(XElement goal, long target)
    {
        var body = Place(goal);
        return (ObjectiveType.PlanetDestination, new()
        {
            PlanetDestinationAttributes = new() { TargetSystem = body.System, TargetPlanet = body.Id, TargetX = body.X, TargetY = body.Y, ObjectiveRadius = Near },
        }, target);
    }

    private Goal Beat(XElement goal)
    {
        var (count, where, strength) = (file.Read<int>(goal, "count", 1), goal.Attribute("system") == null ? 0 : System(goal), file.Read<int>(goal, "strength", 1));
        if (!map.Systems.Exists(star => (where == 0 || star.Id == where) && star.Level >= strength && hostiles.In(star).Any()))
        {
            file.Fault(goal, "No hostile there is so strong.");
        }

        return (ObjectiveType.DefeatNpcGlobal, new() { DefeatNpcGlobalAttribues = new() { NpcType = PveType.Marauder, Count = count, TargetSystem = where, Level = strength } }, count);
    }

    private Goal Hunt(XElement goal)
    {
        var (lair, prey) = (System(goal), file.Read<long>(goal, "hostile"));
        var camp = map.Find(lair) is { } star ? hostiles.In(star).FirstOrDefault(camp => camp.Kind.Id == prey).Camp : null;
        if (camp == null)
        {
            file.Fault(goal, $"No {prey} lurks at the star {lair}.{WhereElse(prey, lair)}");
        }

        return (ObjectiveType.DefeatNpcInstantiated, new()
        {
            DefeatNpcInstantiatedAttribues = new() { NpcId = prey, TargetSystem = lair, TargetX = camp?.X ?? 0, TargetY = camp?.Y ?? 0, ObjectiveRadius = Near },
        }, 1);
    }

    /// <summary>Each hostile that comes or goes changes who lurks at the other camps of its levels, so that a hunt which was right needs another star.</summary>
    private string WhereElse(long prey, long lair)
    {
        int level = map.Find(lair)?.Level ?? 0;
        var lairs = map.Systems.Where(star => hostiles.In(star).Any(camp => camp.Kind.Id == prey)).OrderBy(star => Math.Abs(star.Level - level)).Take(3).ToList();
        return lairs.Count == 0 ? "" : $" The nearest by level are at {string.Join(", ", lairs.Select(static star => $"{star.Id} (level {star.Level})"))}: hostiles.xml deals the camps out anew with each hostile.";
    }

    private Goal Fight(XElement goal)
    {
        var fight = new Types.DefeatFactionShipsAttributes { FactionId = file.Read<long>(goal, "faction"), Count = file.Read<int>(goal, "count", 1) };
        return (ObjectiveType.DefeatFactionShips, new() { DefeatFactionShipsAttributes = fight }, fight.Count);
    }

    private Goal Serve(XElement goal)
    {
        var service = new Types.CompleteFactionMissionsAttributes { FactionId = file.Read<long>(goal, "faction"), MissionCount = file.Read<int>(goal, "count") };
        return (ObjectiveType.CompleteFactionMissions, new() { CompleteFactionMissionsAttributes = service }, service.MissionCount);
    }

    private Goal Dock(XElement goal)
    {
        var mine = Mine(goal);
        return (ObjectiveType.StartMining, new() { StartMiningAttribues = new() { TargetSystem = mine.System, TargetNode = mine.Id, ResourceId = file.Read<long>(goal, "resource") } }, 1);
    }

    private Goal Dig(XElement goal)
    {
        var (mine, load) = (Mine(goal), file.Read<long>(goal, "amount"));
        return (ObjectiveType.MineResources, new()
        {
            MineResourcesAttribues = new() { TargetSystem = mine.System, TargetNode = mine.Id, ResourceId = file.Read<long>(goal, "resource"), ResourceAmount = load },
        }, load);
    }

    private Goal Donate(XElement goal)
    {
        var gift = new Types.DonateResourcesAttributes { ResourceId = file.Read<long>(goal, "resource"), ResourceAmount = file.Read<long>(goal, "amount") };
        return (ObjectiveType.DonateResources, new() { DonateResourcesAttributes = gift }, gift.ResourceAmount);
    }

    private Goal Store(XElement goal)
    {
        var stock = new Types.StockpileResourcesAttributes { ResourceId = file.Read<long>(goal, "resource"), ResourceAmount = file.Read<long>(goal, "amount") };
        return (ObjectiveType.StockpileResources, new() { StockpileResourcesAttributes = stock }, stock.ResourceAmount);
    }

    private Goal Raise(XElement goal)
    {
        var rise = new Types.StarbaseModuleLevelAttributes { ModuleId = file.Read<long>(goal, "module"), Level = file.Read<int>(goal, "to") };
        if (!modules.TryGetValue(rise.ModuleId, out var module) || rise.Level > module.Levels.Count)
        {
            file.Fault(goal, $"No module {rise.ModuleId} reaches level {rise.Level}.");
        }

        return (ObjectiveType.StarbaseModuleLevel, new() { StarbaseModuleLevelAttribues = rise }, rise.Level);
    }

    private Goal Train(XElement goal)
    {
        var (rank, level) = (file.Read<int>(goal, "rank", 0), file.Read<int>(goal, "to", 0));
        var who = goal.Attribute("who") == null ? 0 : Person(goal, "who")?.Id ?? 0;
        return (ObjectiveType.OfficerLevelAndRank, new() { OfficerLevelAndRankAttributes = new() { OfficerId = who, OfficerRank = rank, OfficerLevel = level } },
            Math.Max(1, level > 0 ? level : rank));
    }

    private MissionRequirement ReadCondition(XElement condition)
    {
        switch (condition.Name.LocalName)
        {
            case "module":
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SStarbaseModuleLevel,
                    StarbaseModuleLevelParams = new() { Type = file.Read<int>(condition, "id"), Value = file.Read<int>(condition, "level") },
                };
            case "player":
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SPlayerLevelRange,
                    PlayerLevelRangeParams = new() { MinValue = file.Read<int>(condition, "from", 0), MaxValue = file.Read<int>(condition, "to", 0) },
                };
            case "mission":
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SPreviouslyCompletedMission, PreviouslyCompletedMissionParams = new() { Value = file.Read<long>(condition, "id") },
                };
            case "standing":
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SFactionStanding,
                    FactionStandingParams = new() { Id = file.Read<long>(condition, "faction"), Amount = file.Read<int>(condition, "tier") },
                };
            case "ship" when condition.Attribute("grade") != null:
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SHullGrade,
                    HullGradeParams = new() { Grade = file.Read<int>(condition, "grade"), Value = file.Read<int>(condition, "count", 1) }
                };
            case "ship":
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SHullType,
                    HullTypeParams = new() { Type = Enumeration<HullType>(condition, "type"), Value = file.Read<int>(condition, "count", 1) }
                };
            case "sensor":
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SComponentValue, ComponentValueParams = new() { Type = Conditions.Sensor, Value = file.Read<float>(condition, "above") },
                };
            case "crew":
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SAllOfficersCoreStatTotal,
                    AllOfficersCoreStatTotalParams = new() { Type = Enumeration<OfficerCoreStatType>(condition, "stat"), Value = file.Read<int>(condition, "total") },
                };
            case "officer":
                return new MissionRequirement
                {
                    Type = MissionRequirementType.SAtLeastOneOfficerWithCoreStat,
                    AtLeastOneOfficerWithCoreStatParams = new() { Type = Enumeration<OfficerCoreStatType>(condition, "stat"), Value = file.Read<int>(condition, "reaches") },
                };
            default:
                file.Fault(condition, $"Nothing is known of a <{condition.Name}> that a mission could ask for.");
                return new MissionRequirement();
        }
    }

    private long System(XElement element)
    {
        var id = file.Read<long>(element, "system");
        if (map.Find(id) == null)
        {
            file.Fault(element, $"There is no star {id}.");
        }

        return id;
    }

    private (long System, long Id, float X, float Y) Place(XElement element)
    {
        var (system, body) = map.FindBody(file.Read<long>(element, "place"));
        if (body == null)
        {
            file.Fault(element, "Nothing on the map has this number.");
            return default;
        }

        return (system!.Id, body.Id, body.X, body.Y);
    }

    /// <summary>A mine anywhere, when none is named.</summary>
    private (long System, long Id, float X, float Y) Mine(XElement element)
    {
        var mine = element.Attribute("place") == null ? default : Place(element);
        var resource = file.Read<long>(element, "resource");
        if (!map.Systems.Exists(star => star.Bodies.Any(body => body.IsMine && body.Resource == resource && (mine.Id == 0 || body.Id == mine.Id))))
        {
            file.Fault(element, $"Nobody can mine {resource} there.");
        }

        return mine;
    }

    private T Enumeration<T>(XElement element, string attribute)
        where T : struct, Enum
    {
        if (!Enum.TryParse<T>(file.Text(element, attribute), ignoreCase: true, out var value))
        {
            file.Fault(element, $"\"{(string?)element.Attribute(attribute)}\" is no {typeof(T).Name}.");
        }

        return value;
    }
}
