/*
 * Builds the galaxy in one go when constructed: first the systems with their bodies, then the
 * lanes that join them, then checks of the whole, and last the influence of factions, which needs
 * finished lanes. Names and looks are checked against PlaceNames and Looks, which must be loaded
 * before. Afterwards Find, FindBody and Around answer questions by id, while Names composes the
 * names of systems and bodies for each language. The StarSystem objects are shared with callers
 * and mutable, so a change to one is seen everywhere.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Galaxy;

/// <summary>content/server/galaxy.xml: the star systems, the lanes between them and what stands in them.</summary>
internal sealed class StarMap : IContentTexts
{
    /// <summary>
    /// Also the number of passes in MeasureInfluence, the last of which takes whatever is left.
    /// </summary>
    public const int MostInfluence = 3;

    /// <summary>
    /// Turns the straight line between two systems into the default distance of a lane.
    /// </summary>
    private const double MapUnitsPerDistance = 10;
    /// <summary>The id of a body is that of its system with two digits behind.</summary>
    public const int BodiesInASystem = 100;

    private static readonly string[] s_kinds =
    [
        "Planet", Body.PlayerContainer, Body.CaptureObject, Body.MarauderSpawnPoint, Body.AllianceContainer, Body.DeadGate, Body.Defended,
    ];

    /// <summary>
    /// ReadBody interprets only some of these; the others reach the body as plain strings, so a
    /// name added here gets there without further code.
    /// </summary>
    private static readonly string[] s_bodyAttributes =
    [
        "id", "x", "y", "name", "place", "look", "scale", "slots_id", "pvp", "asset_id",
        "non_interactive", "territory_hub", "territory_owner_exclusive", "harvesting_resource_id", "spawn_tag", "multi_target_armada_id", "docking_point_type",
    ];

    /// <summary>
    /// Holds the same objects as Systems, for lookup by id; Systems keeps the order of the file.
    /// </summary>
    private readonly Dictionary<long, StarSystem> _byId = [];
    private readonly PlaceNames _places;
    private readonly Looks _looks;

    public StarMap(LocalServerOptions options, PlaceNames places, Looks looks)
    {
        (_places, _looks) = (places, looks);
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "galaxy.xml"));
        foreach (var element in file.Root.Elements("system"))
        {
            var system = ReadSystem(file, element);
            // Integer division drops the last two digits: body 1234 belongs to system 12. FindBody
            // relies on this.
            if (system.Bodies.Find(body => body.Id / BodiesInASystem != system.Id) is { } stray)
            {
                file.Fault(element, $"The id {stray.Id} doesn't begin with that of its system.");
            }

            // Bodies without a name are left out, and one star name may occur twice with different
            // places, as the composed names then differ.
            if (system.Bodies.Where(body => body.Name != null).GroupBy(body => (body.Name, body.Place)).FirstOrDefault(same => same.Count() > 1) is { } twins)
            {
                file.Fault(element, $"Two places of the system have the name \"{twins.Key.Name}\".");
            }

            if (!_byId.TryAdd(system.Id, system))
            {
                file.Fault(element, $"System {system.Id} stands here twice.");
            }

            Systems.Add(system);
        }

        // A second loop, because a lane may only be read once both of its ends are in _byId.
        foreach (var element in file.Root.Elements("lane"))
        {
            ReadLane(file, element);
        }

        if (!Systems.Any(system => system.Bodies.Any(body => body.Kind == Body.PlayerContainer)))
        {
            file.Fault(file.Root, $"No system has a {Body.PlayerContainer}: players would have no home.");
        }

        // Compares two truths: a system must either have lanes or be defended, so both together
        // and neither are faults.
        if (Systems.Find(system => system.Lanes.Count == 0 != system.IsDefended) is { } lonely)
        {
            file.Fault(file.Root, lonely.IsDefended ? $"A lane leads to system {lonely.Id}, which players defend." : $"No lane leads to system {lonely.Id}.");
        }

        file.Check();
        MeasureInfluence();
    }

    public List<StarSystem> Systems { get; } = [];

    /// <summary>
    /// Composed anew at each enumeration, with the system's own name ahead of those of its bodies.
    /// </summary>
    public IEnumerable<(long Id, IReadOnlyDictionary<string, string> Name)> Names => Systems.SelectMany(system => system.Bodies
        .Where(body => body.Name != null)
        .Select(body => (body.Id, _places.Of(body.Name!, body.Place)))
        .Prepend((system.Id, _places.Of(system.Name, null))));

    public StarSystem? Find(long id) => _byId.GetValueOrDefault(id);

    /// <summary>The id of a body begins with that of its system.</summary>
    public (StarSystem? System, Body? Body) FindBody(long id)
    {
        // The system is returned even when it has no such body; both are null when the system
        // itself is unknown.
        var system = Find(id / BodiesInASystem);
        return (system, system?.Bodies.Find(body => body.Id == id));
    }

    /// <summary>The other stars within so many lanes.</summary>
    public List<StarSystem> Around(long center, int lanes)
    {
        var reached = new HashSet<long> { center };
        for (var step = 0; step < lanes; step++)
        {
            // ToList finishes the query before the set grows, as a set can't be enumerated while
            // it is being added to. Each step widens the circle by one lane, whether or not that
            // lane is free to pass. A center that isn't on the map throws here, unless lanes is 0.
            reached.UnionWith(reached.SelectMany(system => _byId[system].Lanes).Select(lane => lane.To).ToList());
        }

        return [.. reached.Where(system => system != center).Select(system => _byId[system])];
    }

    /// <summary>
    /// Works inward from the border, one ring per pass. In a chain A-B-C-D of one faction where
    /// only A touches another, A gets 1, B gets 2, and C and D get 3. A neighbour without a faction
    /// counts as foreign. A faction that touches nobody gets 3 throughout.
    /// </summary>
    private void MeasureInfluence()
    {
        for (var influence = 1; influence <= MostInfluence; influence++)
        {
            // Nobody passes through a star without lanes, so nobody guards it.
            foreach (var system in Systems.Where(system => system is { Faction: > 0, Influence: 0, Lanes.Count: > 0 }))
            {
                // Without influence > 1, the first pass would look for neighbours with 0, which
                // all unmeasured ones still have. Values set during a pass never equal influence -
                // 1, so the order of the systems doesn't matter.
                if (influence == MostInfluence || system.Lanes.Select(lane => _byId[lane.To]).Any(next => next.Faction != system.Faction || (influence > 1 && next.Influence == influence - 1)))
                {
                    system.Influence = influence;
                }
            }
        }
    }

    /// <summary>
    /// Attributes read with a third argument may be missing and then take that value, such as -1
    /// for no faction or hazard. Lanes and influence are filled in later by the constructor.
    /// </summary>
    private StarSystem ReadSystem(TableFile file, XElement element)
    {
        file.Allow(element, "id", "name", "x", "y", "level", "priority", "faction", "star", "sky", "deep_space", "hazard", "hazard_level");
        var system = new StarSystem(
            file.Read<long>(element, "id"),
            file.Text(element, "name"),
            file.Read<int>(element, "x"),
            file.Read<int>(element, "y"),
            file.Read<int>(element, "level"),
            file.Read<int>(element, "priority", 3),
            file.Read<long>(element, "faction", -1),
            file.Read<bool>(element, "deep_space", false),
            file.Read<long>(element, "hazard", -1),
            file.Read<int>(element, "hazard_level", 0),
            ReadLook(file, element, Looks.Star, Looks.Star),
            ReadLook(file, element, Looks.Sky, Looks.Sky));
        system.Bodies.AddRange(element.Elements().Select(body => ReadBody(file, body)));
        return system;
    }

    /// <summary>
    /// Returns the name even after a fault, so that reading can go on to the next element.
    /// </summary>
    private string ReadLook(TableFile file, XElement element, string attribute, string kind)
    {
        var look = file.Text(element, attribute);
        if (!_looks.Has(kind, look))
        {
            file.Fault(element, $"looks.xml has no {kind} \"{look}\".");
        }

        return look;
    }

    private Body ReadBody(TableFile file, XElement element)
    {
        if (!s_kinds.Contains(element.Name.LocalName))
        {
            file.Fault(element, $"A system holds no <{element.Name}>.");
        }

        file.Allow(element, s_bodyAttributes);
        var place = (string?)element.Attribute("place");
        if (place != null && !_places.Has(place))
        {
            file.Fault(element, $"place_names.csv has no \"{place}\".");
        }

        // The name is passed on its own and also stays among the remaining attributes, unlike the
        // id, position, look and place.
        return new Body(
            file.Read<long>(element, "id"),
            element.Name.LocalName,
            file.Read<float>(element, "x"),
            file.Read<float>(element, "y"),
            (string?)element.Attribute("name"),
            place,
            element.Attribute("look") == null ? null : ReadLook(file, element, "look", Looks.Body),
            element.Attributes()
                .Where(attribute => attribute.Name.LocalName is not ("id" or "x" or "y" or "look" or "place"))
                .ToDictionary(attribute => attribute.Name.LocalName, attribute => attribute.Value));
    }

    // A lane is written once and leads both ways.
    private void ReadLane(TableFile file, XElement element)
    {
        file.Allow(element, "from", "to", "distance", "highway", "mission", "toll_resource", "toll");
        var (from, to) = (Find(file.Read<long>(element, "from")), Find(file.Read<long>(element, "to")));
        if (from == null || to == null || from == to)
        {
            file.Fault(element, "A lane joins two systems of this file.");
            return;
        }

        // Systems 30 apart in x and 40 in y are 50 map units apart, which makes a distance of 5
        // unless the element states its own.
        var onTheMap = Math.Sqrt(Math.Pow(from.X - to.X, 2) + Math.Pow(from.Y - to.Y, 2));
        var lane = new Lane(
            to.Id,
            file.Read<int>(element, "distance", (int)Math.Round(onTheMap / MapUnitsPerDistance)),
            file.Read<bool>(element, "highway", false),
            file.Read<long>(element, "mission", 0),
            file.Read<long>(element, "toll_resource", 0),
            file.Read<long>(element, "toll", 0));
        from.Lanes.Add(lane);
        // The way back copies everything but the target, so mission, toll and highway hold in both
        // directions.
        to.Lanes.Add(lane with { To = from.Id });
    }
}
