/*
 * Plays through the shipped game data by calculation and fails where a player would get stuck,
 * find a wall or be told something untrue. Tests that need the data as a client gets it call Enter
 * first, which signs in, keeps the static tables in _tables for Table to decode and returns the
 * player's own state. Other tests ask the services of Host directly. Questions of growth and reach
 * are answered by repeating a pass until it adds nothing, and the result is compared with what the
 * data promises. FoundBy collects what can be won, and Grows judges rows of figures.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using System.Xml.Linq;
using Google.Protobuf;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Shop;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>The shipped game data, played on paper: nobody gets stuck in it.</summary>
public sealed class BalanceTests : GameBench
{
    private const long Ironvar = 2;
    private const long Warehouse = 5;
    /// <summary>
    /// Modules with this id or a higher one are left out of the building test.
    /// </summary>
    private const long FirstOfAlliances = 1000;
    /// <summary>
    /// Compared with the ModifierCode of a buff, so it is neither a module's id nor a buff's.
    /// </summary>
    private const long WarehouseStorage = 136;

    /// <summary>Stars whose level is so much higher than that of a mission are no places for those who have it.</summary>
    private const int TooDangerous = 4;

    /// <summary>
    /// Empty until Enter has run. Table fails before that, because it finds no group of the wanted
    /// type.
    /// </summary>
    private ServiceResponse _tables = new();

    /// <summary>
    /// Raises modules one level at a time until none can rise. Costs are compared with the room in
    /// the warehouse but never deducted, so this asks whether a price can be held at all, not how
    /// long saving for it takes.
    /// </summary>
    [Fact]
    public async Task EveryModuleCanBeBuiltToItsLastLevel()
    {
        var player = await Enter();
        var modules = Table<StaticSyncStarbaseSpecsResponse>(EntityGroup.Types.Type.StarbaseSpecs).StarbaseSpecs.Where(static module => module.Key < FirstOfAlliances).ToDictionary();
        var buffs = Table<StaticSyncStarbaseBuffsSpecsResponse>(EntityGroup.Types.Type.StarbaseBuffs).StarbaseBuffsSpecs;
        // A module that the new player doesn't have yet counts as level 0.
        var levels = modules.Keys.ToDictionary(id => id, id => (int?)player["starbase_modules"]![id.ToString()]?["level"] ?? 0);
        var storage = modules[Warehouse].BuffIds.Select(id => buffs[id]).Where(buff => buff.ModifierCode == WarehouseStorage).ToList();

        // Takes the best case, with each officer at the top level of his last rank. A demand for
        // officer levels then fails only if the whole roster couldn't meet it.
        var crew = Host.Get<StaticTables>().Get<StaticSyncOfficerSpecsResponse>().OfficerSpecs.Values.Sum(static officer => officer.Ranks[^1].MaxLevel);

        // Each round raises one module by one level and CanRise stops at the last, so the loop
        // ends. It also ends early when the modules left wait for each other or for room, and the
        // comparison below then shows which ones.
        while (modules.Values.FirstOrDefault(CanRise) is { } next)
        {
            levels[next.Id]++;
        }

        Assert.Equal(modules.ToDictionary(module => module.Key, module => module.Value.Levels.Count), levels);
        // Effects are looked up by level minus one, so a module with 40 levels needs exactly 40
        // values in each of its buffs.
        Assert.All(modules.Values, module => Assert.All(module.BuffIds, id => Assert.Equal(module.Levels.Count, buffs[id].RankedBuffValues.Count)));

        // The list starts at 0, so the current level is the index of the next one: a module at
        // level 3 looks at Levels[3], which is its fourth. The count has to be checked first, or a
        // finished module would read past the end.
        bool CanRise(StarbaseSpec module) => levels[module.Id] < module.Levels.Count
            && module.Levels[levels[module.Id]] is var level
            && level.Requirements.All(requirement => (requirement.Type == RequirementType.TotalOfficerLevel ? crew : levels[requirement.TargetId]) >= requirement.Level)
            && level.Resources.All(cost => cost.Value <= Room(cost.ResourceId));

        // Level 1 of the warehouse reads value 0. A price can therefore be checked only once the
        // warehouse stands, and a resource that no storage buff names makes First throw.
        double Room(long resource) => storage.First(buff => buff.Attributes.Resources.Contains(resource)).RankedBuffValues[levels[Warehouse] - 1];
    }

    /// <summary>Nobody stops growing for want of something that lies nowhere, and whatever one can win is to be won.</summary>
    [Fact]
    public async Task WhateverPlayersHaveCanGrowToItsEnd()
    {
        await Enter();
        var (roster, kit, tables) = (Host.Get<Roster>(), Host.Get<StarterKit>(), Host.Get<StaticTables>());
        var player = Host.Get<AccountBook>().People().Single();
        // FoundBy asks what this very player can get, so the officers join before it runs.
        Host.Get<Database>().InTransaction(() => roster.Specs.Keys.ToList().ForEach(officer => roster.Recruit(player, officer)));
        var found = FoundBy(player);

        // An officer whose last rank needs no more shards than his first is skipped, since he can
        // rise without finding any.
        Assert.All(roster.Specs.Values.Where(static officer => officer.Ranks[^1].ShardsRequired > officer.Ranks[0].ShardsRequired),
            officer => Assert.Contains((InventoryItemType.InventoryOfficerShard, officer.Id), found));
        Assert.All(roster.Specs.Values.SelectMany(static officer => officer.Ranks).SelectMany(static rank => rank.Costs).Select(static cost => cost.ResourceId).Distinct(),
            resource => Assert.Contains((InventoryItemType.InventoryResource, resource), found));
        Assert.All(Host.Get<TechShelf>().Specs.Values, machine =>
        {
            Assert.Contains((InventoryItemType.InventoryForbiddenTechShard, machine.Id), found);
            Assert.All(machine.LevelupCosts.Concat(machine.TierupCosts), resource => Assert.Contains((InventoryItemType.InventoryResource, resource), found));
        });
        // Hulls with a single tier have nothing to grow into, and those in the starter kit have
        // their plans from the start.
        Assert.All(tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.Values.Where(hull => hull.TierMax > 1 && !kit.Plans.Contains(hull.Id)),
            hull => Assert.Contains((InventoryItemType.InventoryBlueprint, hull.Id), found));

        // The last ones are the faces of others.
        const int last = 99;
        // Looks that need no owning are skipped, and so is the end of the list: Sorting 98 is
        // still checked, 99 isn't.
        Assert.All(tables.Get<StaticSyncCosmeticsResponse>().Cosmetics.Where(static look => look is { InventoryRequired: true, Sorting: < last }),
            look => Assert.Contains((InventoryItemType.InventoryCosmetics, look.Id), found));
    }

    /// <summary>Nobody is asked for what lies nowhere, for somebody who hasn't joined by then, or for a fight that he doesn't find.</summary>
    [Fact]
    public async Task WhoeverGetsAMissionCanDoIt()
    {
        await Enter();
        var (book, map, hostiles, kit) = (Host.Get<MissionBook>(), Host.Get<StarMap>(), Host.Get<HostileKinds>(), Host.Get<StarterKit>());
        var (player, roster) = (Host.Get<AccountBook>().People().Single(), Host.Get<Roster>());
        // Taken before anybody is recruited, while foundLater is taken after everybody has been.
        // The order matters, because officers are won from the first set and raised in rank with
        // the second.
        var found = FoundBy(player);
        Host.Get<Database>().InTransaction(() => roster.Specs.Keys.ToList().ForEach(officer => roster.Recruit(player, officer)));
        var foundLater = FoundBy(player);
        // Mines are added to this set alone, since foundLater is only asked about officer shards.
        found.UnionWith(map.Systems.SelectMany(static star => star.Bodies).Where(static body => body.IsMine).Select(static mine => (InventoryItemType.InventoryResource, mine.Resource)));
        // Gathers the ids of the steps that can't be done, so that a failure names them.
        Assert.Empty(book.All.SelectMany(mission => mission.Spec.Objectives.Where(step => !CanBeDone(mission, step.Attributes)).Select(static step => step.Id)));

        // The first arm that fits decides. A step without attributes, or of a kind that no arm
        // names, counts as doable, and so does an officer step with OfficerId 0. For a named
        // officer, rank 1 takes only that he has joined, while rank 2 also takes shards of him
        // that can be found later. A step that asks for faction missions counts the other missions
        // of that faction that have places, never itself.
        bool CanBeDone(MissionPlan mission, MissionObjective.Types.MissionAttributes? wish) => wish switch
        {
            { DonateResourcesAttributes: { } gift } => found.Contains((InventoryItemType.InventoryResource, gift.ResourceId)),
            { StockpileResourcesAttributes: { } stock } => found.Contains((InventoryItemType.InventoryResource, stock.ResourceId)),
            { RecruitNewOfficerAttribues: { } recruit } => found.Contains((InventoryItemType.InventoryOfficerShard, recruit.OfficerId)),
            { AssignOfficerToDrydockAttributes: { } seat } => HasJoined(mission, seat.OfficerId),
            { OfficerLevelAndRankAttributes: { OfficerId: not 0 } school } => HasJoined(mission, school.OfficerId)
                && (school.OfficerRank <= 1 || foundLater.Contains((InventoryItemType.InventoryOfficerShard, school.OfficerId))),
            { BuildFromBlueprintAttribues: { } build } => kit.Plans.Contains(build.BlueprintId) || found.Contains((InventoryItemType.InventoryBlueprint, build.BlueprintId)),
            { DefeatNpcGlobalAttribues: { } hunt } => Near(mission).Any(star => Camps.StrongestOf(star.Level) >= hunt.Level),
            { DefeatFactionShipsAttributes: { } feud } => hostiles.WarshipOf(feud.FactionId) != null && Near(mission).Any(star => star.Faction == feud.FactionId && star.Influence > 0),
            { MoveStarbaseAttributes: { } move } => Near(mission).Any(star => star.Level >= move.MinimumSystemLevel),
            { CompleteFactionMissionsAttributes: { } service } => service.MissionCount <= book.All.Count(other => other.Id != mission.Id && other.Places.Count > 0 && other.Spec.Metadata.FactionId == service.FactionId),
            _ => true,
        };

        // The limit itself is excluded: a mission of level 10 looks at stars up to level 13.
        IEnumerable<StarSystem> Near(MissionPlan mission) => map.Systems.Where(star => star.Level < mission.Level + TooDangerous);

        // Walks back through the missions that come before this one until one of them hands out
        // the officer. An id in After may belong to a step instead of a mission; Find then returns
        // null, and dividing by StepsOfAMission gives the mission. The walk ends only because
        // missions don't follow each other in a circle.
        bool HasJoined(MissionPlan mission, long officer) => kit.Officers.Contains(officer) || mission.After
            .Select(id => book.Find(id) ?? book.Find(id / MissionReader.StepsOfAMission)!)
            .Any(former => former.Rewards.Values.Any(things => things.Contains(new Find(InventoryItemType.InventoryOfficer, officer, 1))) || HasJoined(former, officer));
    }

    /// <summary>Whoever changes a figure there changes something. (The build looks at the modifiers.)</summary>
    [Fact]
    public void SomebodyReadsEachFieldOfTheTables()
    {
        // Collects each word of the sources once, without regard to case. Words in comments and
        // strings count as well, so a hit shows that a name occurs, not that its value is used.
        var words = Directory.EnumerateFiles(Sources(), "*.cs", SearchOption.AllDirectories).Where(static file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .AsParallel().SelectMany(static file => Regex.Matches(File.ReadAllText(file), @"\w+").Select(static word => word.Value).Distinct()).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var fields = Directory.EnumerateFiles(Path.Combine(LocalServerOptions.ShippedContent, "server", "records"), "*.xml")
            .SelectMany(static table => XDocument.Load(table).Descendants().Attributes()).Select(static field => field.Name.LocalName).Distinct().ToList();

        // Without this, an empty or moved folder would let the next check pass with nothing to
        // look at.
        Assert.NotEmpty(fields);
        // Underscores are dropped to match the names in code: max_level becomes maxlevel, which
        // equals MaxLevel when case is ignored.
        Assert.Empty(fields.Where(field => !words.Contains(field.Replace("_", ""))));

        // The compiler fills in the path of this source file. The first step up takes off the file
        // name, and the other three lead from Server to the root, beside which src is found. The
        // sources must still lie where they were built.
        static string Sources([CallerFilePath] string here = "") => Path.Combine(here, "..", "..", "..", "..", "src");
    }

    [Fact]
    public async Task TheFirstShipReachesTheNearStarsAndTheBestReachesAll()
    {
        var player = await Enter();
        var parts = Table<ComponentSpecResponse>(EntityGroup.Types.Type.ComponentSpecs).ComponentSpecs;
        var galaxy = Table<OptimisedGalaxyResponse>(EntityGroup.Types.Type.OptimisedGalaxy).OptimisedGalaxy;
        var home = (long)player["starbase"]!["location"]!["system"]!;
        // A new player has exactly one ship, or Single throws. Component ids without a row in the
        // table are dropped, so that the lookups below can't fail.
        var first = player["ships"]!.AsObject().Single().Value!["components"]!.AsArray().Select(id => (long)id!).Where(parts.ContainsKey);

        // The lists of the galaxy run in parallel: the level at an index belongs to the star at
        // the same index.
        var near = galaxy.NodeIds.Where((star, index) => galaxy.Levels[index] < 10 && HasLanes(star)).ToHashSet();
        // The sets must be equal, so the first ship may neither miss a star below level 10 nor get
        // to one above that.
        Assert.Equal(near, Reach(first.Max(id => parts[id].WarpSpec?.WarpDistance ?? 0)));
        // The weakest warp part has to do as well as the one that the ship starts with.
        Assert.Equal(near, Reach(parts.Values.Where(part => part.WarpSpec != null).Min(part => part.WarpSpec.WarpDistance)));
        Assert.Equal(galaxy.NodeIds.Where(HasLanes).ToHashSet(), Reach(parts.Values.Max(part => part.WarpSpec?.WarpDistance ?? 0)));

        // Any stops at the first lane that adds a star, so each pass adds one, and the loop ends
        // when a pass adds none. Lanes are followed from source to destination only; the way back
        // needs an entry of its own.
        HashSet<long> Reach(int range)
        {
            var reached = new HashSet<long> { home };
            while (galaxy.SourceIds.Where((source, lane) => galaxy.Distances[lane] <= range && reached.Contains(source) && reached.Add(galaxy.DestIds[lane])).Any())
            {
            }

            return reached;
        }
    }

    [Fact]
    public async Task EveryStarCanBeReachedWithoutTollsOrLocksAndNobodyHasToTurnBack()
    {
        var player = await Enter();
        var galaxy = Table<OptimisedGalaxyResponse>(EntityGroup.Types.Type.OptimisedGalaxy).OptimisedGalaxy;
        // The index of a pair is that of its lane, which is what UnlockReqCount and
        // SuperHighwaysIndices refer to. Filtering before pairing would shift it.
        var free = galaxy.SourceIds.Zip(galaxy.DestIds).Where((_, lane) => galaxy.UnlockReqCount[lane] == 0 && !galaxy.SuperHighwaysIndices.Contains(lane)).ToList();

        // With each better ship a player lives in a larger part of the galaxy, and gets around in it for nothing.
        var levels = galaxy.NodeIds.Zip(galaxy.Levels).ToDictionary();
        // Each limit is solved afresh from home, so a star counts only if the way to it stays
        // below the limit too. At 20, a star of level 12 that can be reached only through one of
        // level 25 is missing.
        foreach (var limit in new[] { 10, 20, 30, int.MaxValue })
        {
            var reached = new HashSet<long> { (long)player["starbase"]!["location"]!["system"]! };
            while (free.Where(lane => levels[lane.Second] < limit && reached.Contains(lane.First) && reached.Add(lane.Second)).Any())
            {
            }

            // Both sides are sorted, because they are compared as sequences and the set has no
            // order to rely on.
            Assert.Equal(levels.Where(star => star.Value < limit && HasLanes(star.Key)).Select(star => star.Key).Order(), reached.Order());
        }

        // Those with a single lane.
        Assert.Empty(galaxy.NodeIds.Where((star, index) => HasLanes(star) && galaxy.ConnectionsCount[index] < 2));
        // Both ends are allowed, and stars without lanes count as well.
        Assert.InRange(galaxy.NodeIds.Count, 300, 600);

        // Those without a mine, and without hostiles.
        Assert.Empty(galaxy.NodeIds.Where((star, index) => HasLanes(star) && galaxy.Mines[index].MiningSetups.Count == 0));
        Assert.Empty(galaxy.NodeIds.Where((star, index) => HasLanes(star) && galaxy.Marauders[index].MarauderInfoId.Count == 0));
    }

    /// <summary>And each lane that a mission opens has that mission.</summary>
    [Fact]
    public void MissionsLeadNowhereThatIsTooDangerousForThem()
    {
        var (missions, map) = (Host.Get<MissionBook>(), Host.Get<StarMap>());
        foreach (var mission in missions.All)
        {
            // Takes the first target that a step names, or 0 if it names none; the zeros are
            // dropped before the check, as no star is looked up for them.
            var stars = mission.Spec.Objectives.Select(static step => step.Attributes).Select(static wish =>
                wish.TargetDestinationAttributes?.TargetSystem ?? wish.PlanetDestinationAttributes?.TargetSystem ?? wish.DefeatNpcInstantiatedAttribues?.TargetSystem ?? 0);
            Assert.All(stars.Concat(mission.Places.Select(place => map.FindBody(place).System!.Id)).Where(static star => star != 0),
                star => Assert.True(map.Find(star)!.Level < mission.Level + TooDangerous, $"Mission {mission.Id} leads to the star {star}."));
        }

        // A lane with mission 0 is tied to none and is skipped.
        Assert.All(map.Systems.SelectMany(static star => star.Lanes).Where(static lane => lane.Mission != 0), lane => Assert.NotNull(missions.Find(lane.Mission)));
    }

    /// <summary>What a star's card says of its hostiles holds for whoever goes there.</summary>
    [Fact]
    public void TheMapTellsTheLevelsOfAllHostiles()
    {
        var (map, tables, fleets, ships) = (Host.Get<StarMap>(), Host.Get<StaticTables>(), Host.Get<DeployedFleets>(), Host.Get<Ships>());
        var (known, told) = (tables.Get<StaticSyncMarauderInfoResponse>().MarauderInfo, OptimisedGalaxyResponse.Parser.ParseFrom(tables.Galaxy.Content).OptimisedGalaxy);
        // The levels are read from deployed fleets below, so the camps of all stars are woken
        // first.
        Host.Get<Database>().InTransaction(() => map.Systems.ForEach(star => Host.Get<Camps>().Wake(Player.FirstInstance, star)));
        // Pairs by position, so the map and the galaxy table have to list the stars in the same
        // order.
        foreach (var (star, camps) in map.Systems.Zip(told.Marauders, static (star, told) => (star, told.MarauderInfoId)))
        {
            // A star without hostiles gives a single 0, which matches the empty MarauderInfo that
            // stands in for its missing rows.
            var met = fleets.In(Player.FirstInstance, star.Id).Where(static fleet => fleet.Type == DeployedFleetType.Marauder)
                .SelectMany(fleet => ships.In(fleet.Id)).Select(static ship => (long)ship.Level).DefaultIfEmpty().ToList();
            var rows = camps.Select(camp => known[camp]).DefaultIfEmpty(new MarauderInfo()).ToList();
            // The name is on both sides only to show in a failure which star is wrong. Levels
            // between the lowest and the highest aren't compared.
            Assert.Equal((star.Name, met.Min(), met.Max()), (star.Name, rows.Min(static row => row.MinLevel), rows.Max(static row => row.MaxLevel)));
        }
    }

    /// <summary>A full foundry, at the level that the story has asked of the station by then, is about a third of what a day brings.</summary>
    [Fact]
    public async Task FromTheSecondChapterOnTheStoryPaysAsMuchAsAGoodPartOfADay()
    {
        // Both mission ids are exclusive: 5100 itself isn't judged, and 5300 and those above
        // aren't looked at.
        const int room = 1012, secondChapter = 5100, asides = 5300;
        await Enter();
        var fullFoundry = Table<StaticSyncStarbaseBuffsSpecsResponse>(EntityGroup.Types.Type.StarbaseBuffs).StarbaseBuffsSpecs[room].RankedBuffValues;
        var station = 1;
        // The order matters, because station carries the highest level asked so far from one
        // mission to the next.
        foreach (var mission in Host.Get<MissionBook>().All.Where(static mission => mission.Id < asides).OrderBy(static mission => mission.Id))
        {
            // A mission that asks nothing of module 0 yields 0 and changes nothing. One that asks
            // for level 12 after another has asked for 15 leaves it at 15.
            station = Math.Max(station, mission.Spec.Objectives.Select(static step => step.Attributes.StarbaseModuleLevelAttribues)
                .Where(static wish => wish is { ModuleId: 0 }).Select(static wish => wish.Level).DefaultIfEmpty().Max());
            // Only the first set of rewards is counted.
            var pay = mission.Rewards.Values.First().Where(static thing => thing is { Type: InventoryItemType.InventoryResource, Id: Ironvar }).Sum(static thing => thing.Amount);
            // Missions that pay no Ironvar are let off, and earlier ones have still raised the
            // station's level above.
            if (mission.Id > secondChapter && pay > 0)
            {
                // If a foundry holds 1000 at the station's level, the mission has to pay at least
                // 500.
                Assert.True(pay >= fullFoundry[station - 1] / 2, $"Mission {mission.Id} pays {pay}, and a foundry holds {fullFoundry[station - 1]} by then.");
            }
        }
    }

    [Fact]
    public async Task EveryPartThatShipsGrowIntoCanBeBuiltAndEveryShipScrapped()
    {
        await Enter();
        var parts = Table<ComponentSpecResponse>(EntityGroup.Types.Type.ComponentSpecs).ComponentSpecs;
        var hulls = Table<StaticSyncHullSpecsResponse>(EntityGroup.Types.Type.HullSpecs).HullSpecs;
        var tiers = Table<StaticSyncBaseShipTierSpecsResponse>(EntityGroup.Types.Type.BaseShipTierSpecs).BaseShipTierSpecs;
        // Holds whatever blueprints put out, so the same set answers for parts and for hulls.
        var builds = Table<StaticSyncBlueprintSpecsResponse>(EntityGroup.Types.Type.BlueprintSpecs).BlueprintSpecs.Values.Select(blueprint => blueprint.OutputReference).ToHashSet();
        var scraps = Table<StaticSyncScrapyardSpecsResponse>(EntityGroup.Types.Type.ScrapyardSpecs).ScrapyardSpecs.Select(spec => (spec.HullId, spec.Level)).ToHashSet();

        // A part that another grows into must both exist and have a blueprint.
        Assert.All(parts.Values.SelectMany(part => part.UpgradeIds), id => Assert.True(parts.ContainsKey(id) && builds.Contains(id)));

        // Those of hostiles never grow.
        Assert.All(hulls.Values.Where(hull => hull.TierMax > 1), hull =>
        {
            Assert.Contains(hull.Id, builds);
            // Range takes a start and a count, so this covers level 1 up to and including the
            // highest that the last tier allows.
            Assert.All(Enumerable.Range(1, tiers[hull.TierMax].MaxShipLevel), level => Assert.Contains((hull.Id, level), scraps));
        });
    }

    /// <summary>Each level of a module takes more than the last, but never so much more that it looks like a wall, and brings more.</summary>
    [Fact]
    public async Task WhatModulesTakeAndBringGrowsSmoothly()
    {
        await Enter();
        var buffs = Table<StaticSyncStarbaseBuffsSpecsResponse>(EntityGroup.Types.Type.StarbaseBuffs).StarbaseBuffsSpecs;
        // Unlike the building test, this one looks at the modules of alliances too.
        foreach (var module in Table<StaticSyncStarbaseSpecsResponse>(EntityGroup.Types.Type.StarbaseSpecs).StarbaseSpecs.Values)
        {
            Grows($"the time of {module.Name}", module.Levels.Select(static level => (double)level.BuildTimeInSeconds), 5);
            foreach (var resource in module.Levels.SelectMany(static level => level.Resources).Select(static cost => cost.ResourceId).Distinct())
            {
                // A level that doesn't ask for the resource counts as 0. Amounts of 0, 0, 100 and
                // 250 pass, because leading zeros are dropped, but a resource that has been asked
                // for once may not be missing from a later level.
                Grows($"what {module.Name} takes of resource {resource}",
                    module.Levels.Select(level => (double)level.Resources.Where(cost => cost.ResourceId == resource).Sum(static cost => cost.Value)), 3);
            }

            // What is only on or off doesn't grow.
            Assert.All(module.BuffIds,
                id => Grows($"effect {id}", buffs[id].RankedBuffValues.Select(static value => (double)value), 3,
                canStay: buffs[id].RankedBuffValues.All(static value => value is 0 or 1)));
        }
    }

    /// <summary>Ships of a better grade, better tiers and higher levels take longer and cost more, step by step.</summary>
    [Fact]
    public async Task ShipsBecomeDearerStepByStep()
    {
        await Enter();
        // Sorted by building time, so the first check finds ships with equal times or too wide a
        // gap, and the second finds a ship that takes longer but needs a lower shipyard.
        var hulls = Table<StaticSyncBlueprintSpecsResponse>(EntityGroup.Types.Type.BlueprintSpecs).BlueprintSpecs.Values
            .Where(static blueprint => blueprint.OutputType == BlueprintOutputType.BlueprintOutputHull)
            .OrderBy(static blueprint => blueprint.CraftTime)
            .ToList();
        Grows("the time of ships", hulls.Select(static hull => (double)hull.CraftTime), 8);
        // Several ships may share a shipyard level. Each blueprint must have exactly one
        // requirement, or Single throws.
        Grows("the shipyard for them", hulls.Select(static hull => (double)hull.Requirements.Single().Level), 3, canStay: true);
        var levels = Table<StaticSyncShipXpConfResponse>(EntityGroup.Types.Type.ShipXpConfig).ShipXpConfig.XpConfig.OrderBy(static level => level.Key).ToList();
        // The grades come from the first level, so each later level needs a figure for every one
        // of them.
        Assert.All(levels[0].Value.XpRequired.Keys, grade => Grows($"a level of a ship of grade {grade}", levels.Select(level => (double)level.Value.XpRequired[grade]), 3));
    }

    /// <summary>
    /// Compares each figure with the one before it. With a limit of 3, 100 may be followed by 300
    /// but not by 301, and by another 100 only if canStay is set. A later 0 fails as a fall, and
    /// fewer than two figures pass.
    /// </summary>
    private static void Grows(string what, IEnumerable<double> steps, double most, bool canStay = false)
    {
        // The first may be 0: what a new player has took nothing.
        var rising = steps.SkipWhile(static step => step == 0).ToList();
        Assert.All(rising.Zip(rising.Skip(1)), step =>
            Assert.True((canStay ? step.Second >= step.First : step.Second > step.First) && step.Second <= step.First * most, $"{what} goes from {step.First} to {step.Second}."));
    }

    /// <summary>Signs a new player in and returns what they own.</summary>
    private async Task<JsonObject> Enter()
    {
        // The requests that follow are made as this player, so signing in comes first.
        await SignIn();
        _tables = await Game("GET static_sync");
        return Json(await Game("POST sync"));
    }

    /// <summary>
    /// Decodes the table anew at each call. There must be exactly one group of the type, and T must
    /// be the message that it was written as, since nothing here checks that the two belong
    /// together.
    /// </summary>
    private T Table<T>(EntityGroup.Types.Type type)
        where T : IMessage, new()
    {
        var table = new T();
        table.MergeFrom(_tables.EntityGroups.Single(record => record.Type == type).Group);
        return table;
    }

    /// <summary>What the shop, crates, missions and research can bring the player.</summary>
    private HashSet<(InventoryItemType Type, long Id)> FoundBy(Player player)
    {
        var chests = Host.Get<Chests>();
        // Crate 0 means that an offer has none. Goods, crate contents and mission rewards go
        // through Kinds, which turns a find into what this player can get from it, while rewards
        // of research are added as they stand. Amounts are dropped, so the set tells what can be
        // won but not how much.
        return [.. Host.Get<Offers>().All.SelectMany(offer => offer.Goods.Concat(offer.Crate == 0 ? [] : chests.ContentOf(offer.Crate).Select(static line => line.Find)))
            .Concat(Host.Get<MissionBook>().All.SelectMany(static mission => mission.Rewards.Values.SelectMany(static things => things)))
            .SelectMany(thing => chests.Kinds(thing, player)).Select(static thing => (thing.Type, thing.Id))
            .Concat(Host.Get<StaticTables>().Get<StaticSyncResearchTreeSpecsResponse>().ResearchProjects.Values.SelectMany(static project => project.Levels)
                .SelectMany(static level => level.Rewards).Select(static thing => (thing.Type, thing.CommonParams.RefId)))];
    }

    /// <summary>To the others players come with whoever defends them.</summary>
    private bool HasLanes(long star) => !Host.Get<StarMap>().Find(star)!.IsDefended;
}
