// Makes content/server/galaxy.xml: several hundred stars around those whose id is below 1100, which stay as they stand in the file.
// Run: dotnet run build/galaxy/make-galaxy.cs -- SEED
// What it makes is kept and edited by hand. Run it again only to replace all of that: players have been to these places.
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Xml.Linq;

// Relative to the working directory, and both read and overwritten: run from the folder that holds
// content.
const string file = "content/server/galaxy.xml";
// New stars are numbered from here. On loading, systems below this id are kept and the others
// dropped, so a second run does not pile new stars on those of the first.
const int firstNewId = 1101;
const double rim = 2550;
// The base for the least distance between stars; Scatter stretches it where the arms thin out.
const double spacing = 152;

var seed = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 1;
// The one source of chance. The same seed and input give the same galaxy only while the draws keep
// their number and order, so an added draw changes everything after it.
var random = new Random(seed);
var old = XDocument.Load(file).Root!;
// The first kept system, stars[0], is the home that Scatter and Lay start from.
var stars = old.Descendants("system").Where(system => (int)system.Attribute("id")! < firstNewId).Select(Keep).ToList();
var regions = Region.All;

// The order matters: Lay reads the levels and may raise some, Gate sets the priorities that Name
// needs for deep space, and Furnish builds ids and names of bodies from those that Name gives.
Scatter();
SetLevels();
var lanes = Lay();
Gate(lanes);
Name();
stars.Where(star => star.Old == null).ToList().ForEach(Furnish);
Write();
Console.WriteLine($"{stars.Count} systems, {lanes.Count} lanes, {stars.Count(star => star.Level < 10)} below level 10");

Star Keep(XElement system) => new()
{
    Id = (int)system.Attribute("id")!, X = (int)system.Attribute("x")!, Y = (int)system.Attribute("y")!, Name = (string)system.Attribute("name")!,
    Level = (int)system.Attribute("level")!, DeepSpace = (bool?)system.Attribute("deep_space") ?? false, Old = system,
};

// Dense along the arms, empty between them: each place is tried, and stays when nothing is too near.
void Scatter()
{
    // Whoever begins sees stars on all sides, even at the rim.
    for (var tries = 0; tries < 50000; tries++)
    {
        // The root spreads the points evenly over the area; without it they would crowd in the
        // middle. The radius goes 25% past the rim so that the surroundings of the home can be
        // filled there too.
        var (angle, radius) = (random.NextDouble() * Math.Tau, 1.25 * rim * Math.Sqrt(random.NextDouble()));
        var (x, y) = (radius * Math.Cos(angle), radius * Math.Sin(angle));
        // Stays between 0 and 1, because the two waves add at most 0.27 + 0.23 either way to 0.5.
        var thin = Cloud(x, y);
        var atHome = Distance(stars[0], x, y) < 640;
        // The edge swings in three lobes between 0.72 and 1.00 of the rim, so between 1836 and
        // 2550. Within 640 of the home neither the edge nor the gaps apply.
        if (!atHome && (radius > rim * (0.86 + 0.14 * Math.Sin(3 * angle + 1)) || thin > 0.76))
            continue;

        // In the middle of an arm this is 0.9 * 152, about 137; at a thinness of 0.76 it is about
        // 203.
        var room = spacing * (0.9 + 0.75 * thin * thin);
        if (stars.All(star => Distance(star, x, y) > room))
            stars.Add(new Star { X = (int)x, Y = (int)y });
    }
}

// 0 in the middle of an arm, 1 in the middle of a gap.
double Cloud(double x, double y) =>
    0.5 + 0.27 * Math.Sin(x / 430 + 1.7 * Math.Sin(y / 610 + seed)) + 0.23 * Math.Cos(y / 370 - 1.3 * Math.Sin(x / 520));

// The old stars say how dangerous space is; between them it is in between, and beyond the last ones it rises on.
void SetLevels()
{
    var known = stars.Where(star => star.Old != null).ToList();
    foreach (var star in stars.Where(star => star.Old == null))
    {
        // Weights fall with the cube of the distance: an old star at 100 counts eight times as
        // much as one at 200. The distance is never zero, since Scatter keeps new stars away from
        // the old.
        var weights = known.Select(other => (other.Level, Weight: Math.Pow(Distance(star, other.X, other.Y), -3))).ToList();
        // Adds one level for each 110 by which X + Y exceeds 2600: a star at (1900, 1800) gets 10
        // more.
        var beyond = Math.Max(0, (star.X + star.Y - 2600) / 110.0);
        // The draw shifts the level by up to half a step before rounding, so that equal
        // surroundings do not give equal levels.
        star.Level = Math.Clamp((int)Math.Round(weights.Sum(weight => weight.Level * weight.Weight) / weights.Sum(weight => weight.Weight) + beyond + random.NextDouble() - 0.5), 1, 52);
    }

    // One level of difference weighs as much as 90 units of distance: a region 450 away but five
    // levels off ties with a fitting one 900 away. Kept stars get a region here too.
    foreach (var star in stars)
        star.Region = regions.MinBy(region => Distance(star, region.X, region.Y) + 90 * Math.Abs(region.Level - star.Level))!;
}

// Neighbours are joined unless a third star lies between them. What that leaves apart is joined by the shortest way.
List<Lane> Lay()
{
    var made = new List<Lane>();
    for (var i = 0; i < stars.Count; i++)
    {
        for (var j = i + 1; j < stars.Count; j++)
        {
            var (a, b) = (stars[i], stars[j]);
            var length = Distance(a, b.X, b.Y);
            if (length > 620)
                continue;

            var others = stars.Where(star => star != a && star != b).ToList();
            var middle = (X: (a.X + b.X) / 2.0, Y: (a.Y + b.Y) / 2.0);
            // True when no third star is closer to both ends than they are to each other. Such
            // pairs are joined without a draw.
            var near = others.All(star => Math.Max(Distance(star, a.X, a.Y), Distance(star, b.X, b.Y)) >= length);
            // The looser test asks only that the circle with the lane as its diameter be empty. Of
            // the pairs that pass it alone, those shorter than 420 get a lane 45 times in 100,
            // which makes loops that Gate can use.
            if (near || random.NextDouble() < 0.45 && length < 420 && others.All(star => Distance(star, middle.X, middle.Y) >= length / 2))
                made.Add(new Lane(a, b));
        }
    }

    // Below each of these levels one must be able to get around without leaving it: whoever has no better ship yet lives there.
    foreach (var limit in new[] { 10, 20, 30, 100 })
    {
        // Each turn either joins the nearest lost star to the home or lifts it to the limit. Both
        // take it off the lost list, so the loop ends.
        while (true)
        {
            // The limit 100 lies above the 52 at which SetLevels stops, so the last pass joins
            // what is still apart.
            var home = Reach(made, stars[0], limit);
            var lost = stars.Where(star => star.Level < limit && !home.Contains(star)).ToList();
            if (lost.Count == 0)
                break;

            var (from, to) = home.SelectMany(_ => lost, (a, b) => (a, b)).MinBy(pair => Distance(pair.a, pair.b.X, pair.b.Y));
            // Rather than draw a lane over 330 to a new star, its whole pocket is lifted to the
            // limit and left to the next pass. Kept stars never change their level, and at limit
            // 100 only lanes are added.
            if (limit < 100 && to.Old == null && Distance(from, to.X, to.Y) > 330)
                Reach(made, to, limit).Where(star => star.Old == null).ToList().ForEach(star => star.Level = limit);
            else
                made.Add(new Lane(from, to));
        }
    }

    // No way ends where it began.
    foreach (var star in stars)
    {
        // Highways do not exist yet, so these are two ordinary lanes at the least.
        while (made.Count(lane => lane.Has(star)) < 2)
        {
            // Each tier above the star's own costs 400: for a star of level 8, one of level 12 at
            // 200 counts 600 and loses to one of level 5 at 500.
            var next = stars.Where(other => other != star && !made.Any(lane => lane.Has(star) && lane.Has(other)))
                .MinBy(other => Distance(star, other.X, other.Y) + 400 * Math.Max(0, Tier(other) - Tier(star)))!;
            made.Add(new Lane(star, next));
        }
    }

    return made;
}

// Searches breadth first through stars below the limit. The start is included whatever its own
// level, and the set of reached stars keeps loops from running on.
HashSet<Star> Reach(List<Lane> ways, Star from, int limit)
{
    var reached = new HashSet<Star> { from };
    var open = new Queue<Star>(reached);
    while (open.TryDequeue(out var star))
    {
        foreach (var next in ways.Where(lane => lane.Has(star)).Select(lane => lane.From == star ? lane.To : lane.From).Where(next => next.Level < limit))
        {
            if (reached.Add(next))
                open.Enqueue(next);
        }
    }

    return reached;
}

// Tolls, locks and highways only stand where another way leads around them.
void Gate(List<Lane> ways)
{
    // Each star starts as a group of its own and points to itself. A lane between two groups
    // merges them; a lane within one group is spare, because the lanes taken before it already
    // join its ends. Whatever is put on the spare lanes, the others still reach every star.
    var group = stars.ToDictionary(star => star, star => star);
    var spare = new List<Lane>();
    // Sorted by the tens of the higher level, then by length. The way around a spare lane
    // therefore never leads through a higher ten of levels than the lane itself.
    foreach (var lane in ways.OrderBy(lane => Math.Max(lane.From.Level, lane.To.Level) / 10).ThenBy(lane => Distance(lane.From, lane.To.X, lane.To.Y)))
    {
        var (a, b) = (Root(lane.From), Root(lane.To));
        if (a == b)
            spare.Add(lane);
        else
            group[a] = b;
    }

    foreach (var lane in ways)
    {
        // The tier decides the band and the length only the place within it. A lane of 400 has a
        // natural 40 and gets 30, 39, 52 or 62 by tier; one of 140 gets 14, 35, 45 or 55. The
        // bands do not overlap, so a ship's range separates the tiers.
        var natural = (int)Math.Round(Distance(lane.From, lane.To.X, lane.To.Y) / 10);
        lane.Distance = Math.Max(Tier(lane.From), Tier(lane.To)) switch
        {
            0 => Math.Clamp(natural, 12, 30),
            1 => Math.Clamp(natural + 16, 35, 39),
            2 => Math.Clamp(natural + 27, 45, 52),
            _ => Math.Clamp(natural + 36, 55, 62),
        };
    }

    foreach (var lane in spare)
    {
        // One draw decides both, so a lane gets a toll or a mission but not the two together.
        var chance = random.NextDouble();
        var level = Math.Max(lane.From.Level, lane.To.Level);
        // Evaluated from left to right in whole numbers: level 13 costs 325 of resource 2, level
        // 24 costs 240 of resource 3.
        if (chance < 0.16 && level > 5)
            (lane.TollResource, lane.Toll) = level < 20 ? (2, 25 * level / 5 * 5) : (3, 10 * level / 5 * 5);
        else if (chance < 0.21 && level > 7)
            lane.Mission = 9001 + spare.IndexOf(lane);
    }

    // The powers' great roads: from one region's hub to the next, far above the lanes.
    var hubs = regions.Select(region => stars.Where(star => star.Region == region).MaxBy(star => ways.Count(lane => lane.Has(star)))).OfType<Star>().ToList();
    // Regions without stars are already gone: MaxBy gives null for them and OfType drops it. The
    // priority must be set before the loop below, which fills only zeros.
    hubs.ForEach(hub => hub.Priority = 1);
    foreach (var hub in hubs)
    {
        // Looks at the ways as they grow, so two hubs of equal level do not get a second road
        // back. The highest hub may find none, hence the null.
        var next = hubs.Where(other => other != hub && other.Level >= hub.Level && !ways.Any(lane => lane.Has(hub) && lane.Has(other)))
            .OrderBy(other => Distance(hub, other.X, other.Y)).FirstOrDefault();
        // With a level of at least 10 at one end the tier is 1 or more, so the last case means
        // tier 3.
        if (next != null && Math.Max(hub.Level, next.Level) >= 10)
            ways.Add(new Lane(hub, next) { Highway = true, Distance = Math.Max(Tier(hub), Tier(next)) switch { 1 => 42, 2 => 54, _ => 64 } });
    }

    // Runs after the highways are added, so they count among the five lanes.
    foreach (var star in stars.Where(star => star.Priority == 0))
        star.Priority = ways.Count(lane => lane.Has(star)) >= 5 || star.Id == 1001 ? 2 : 3;

    // Follows the pointers to the star that stands for the group, the one that points to itself.
    Star Root(Star star)
    {
        while (group[star] != star)
            star = group[star];
        return star;
    }
}

void Name()
{
    // The kept names and nine fixed ones are barred from the start, and names given below join
    // them, so no two stars share a name.
    var taken = stars.Select(star => star.Name).Concat("Soraka Vostost Aelell Miraira Orphor Tenenor Oroena Laniloa Steris".Split(' ')).ToHashSet();
    var id = firstNewId;
    // Ids rise with the level of the region, then with that of the star, not in the order in which
    // Scatter placed them.
    foreach (var star in stars.Where(star => star.Old == null).OrderBy(star => star.Region!.Level).ThenBy(star => star.Level).ThenBy(star => star.X))
    {
        star.Id = id++;
        star.DeepSpace = star.Level > 18 && star.Priority == 3 && random.NextDouble() < 0.07;
        // A region must offer enough combinations for its new stars: with none left, indexing the
        // empty list throws.
        var free = star.Region!.Names.Where(name => !taken.Contains(name)).ToList();
        star.Name = free[random.Next(free.Count)];
        taken.Add(star.Name);
    }
}

// Builds the bodies of one new star in star.Made, from the inner planets outwards, then stations,
// then spawn points. The local functions share body and angle, so each call moves on from the
// last.
void Furnish(Star star)
{
    var region = star.Region!;
    var element = star.Made;
    var body = 1;
    // The upper bound of Next is exclusive: two to six planets, one fewer in deep space.
    var planets = random.Next(2, 7) - (star.DeepSpace ? 1 : 0);
    var angle = random.NextDouble() * Math.Tau;
    var mines = 0;
    // The index of the planet that players settle on, or -1 for none. Deep space never has one.
    var homes = !star.DeepSpace && random.NextDouble() < (star.Level < 10 ? 0.6 : 0.35) ? random.Next(planets) : -1;
    for (var i = 0; i < planets; i++)
    {
        // Orbits widen outwards, and neighbours stand well apart: each can be tapped.
        var radius = 165 + (i + random.NextDouble() * 0.5) * 360 / planets;
        Turn(1.9 + random.NextDouble() * 1.1, radius);
        var look = Pick<string>(i == 0 ? ["lava", "desert", "barren"] : i < planets - 1 ? ["temperate", "ocean", "desert", "toxic", "barren"] : ["gas", "ringed", "ice"]);
        // The first planet that is not the home is sure to be a mine, later ones by chance, three
        // at most. A star with a home has at least two planets, so no new star is without a mine.
        var isMine = i != homes && (mines == 0 || random.NextDouble() < 0.3) && mines < 3;
        var asteroids = isMine && random.NextDouble() < 0.35;
        mines += isMine ? 1 : 0;
        var planet = Body(i == homes ? "PlayerContainer" : "Planet", radius, angle);
        planet.SetAttributeValue("name", asteroids ? star.Name : $"{star.Name} {Roman(i + 1)}");
        if (asteroids)
            planet.SetAttributeValue("place", "belt");
        planet.SetAttributeValue("look", asteroids ? "asteroids" : look);
        planet.SetAttributeValue("scale", look is "gas" or "ringed" && !asteroids ? random.Next(108, 134) : random.Next(68, 106));
        if (i == homes)
            planet.SetAttributeValue("slots_id", 1);
        if (isMine)
            planet.SetAttributeValue("harvesting_resource_id", Pick(region.Ores));
    }

    // Several belts of one star are told apart by their orbits.
    var belts = element.Elements().Where(made => (string?)made.Attribute("place") == "belt").ToList();
    // So far only planets have been added, so the place among the elements is the number of the
    // orbit. Stations must come after this.
    if (belts.Count > 1)
        belts.ForEach(belt => belt.SetAttributeValue("name", $"{star.Name} {Roman(belt.ElementsBeforeSelf().Count() + 1)}"));

    if (star.Level >= 11 && !star.DeepSpace && random.NextDouble() < 0.25)
        Place("AllianceContainer", "station", "station").SetAttributeValue("slots_id", 1);
    if (star.Level >= 14 && random.NextDouble() < 0.15)
        Place("CaptureObject", "relay", "relay").SetAttributeValue("docking_point_type", 1);
    // Spawn points are added last; Dig relies on that when it looks for the place to insert its
    // mines.
    for (var camps = star.Level < 4 ? 1 : random.Next(1, 3); camps > 0; camps--)
        Body("MarauderSpawnPoint", random.Next(400, 540), angle += 1.3 + random.NextDouble()).SetAttributeValue("spawn_tag", $"level_{star.Level}");

    // Far up, the name of the system stands before whatever is there: nothing that players press may lie behind it.
    void Turn(double by, double radius)
    {
        angle += by;
        // Steps on by 0.1 radians while the spot lies above y 345 and within 200 of the middle.
        // Radii up to 345 are never moved.
        while (radius * Math.Sin(angle) > 345 && Math.Abs(radius * Math.Cos(angle)) < 200)
            angle += 0.1;
    }

    XElement Place(string kind, string place, string look)
    {
        var radius = random.Next(280, 510);
        Turn(1.2 + random.NextDouble(), radius);
        var made = Body(kind, radius, angle);
        made.SetAttributeValue("name", star.Name);
        made.SetAttributeValue("place", place);
        made.SetAttributeValue("look", look);
        return made;
    }

    XElement Body(string kind, double radius, double at)
    {
        // Star 1101 numbers its bodies 110101, 110102 and so on. Coordinates are cut to whole
        // numbers.
        var made = new XElement(kind, new XAttribute("id", star.Id * 100 + body++), new XAttribute("x", (int)(radius * Math.Cos(at))), new XAttribute("y", (int)(radius * Math.Sin(at))));
        element.Add(made);
        return made;
    }
}

// A mine has room for one fleet, so a star has several: small rocks where nothing else is, in the middle of the view.
void Dig(XElement system, int[] ores)
{
    // Deep space gets three mines, others four to six by id: 1101 wants four, 1102 five, 1103 six.
    // Mines that already stand there count.
    var wanted = (bool?)system.Attribute("deep_space") == true ? 3 : 4 + (int)system.Attribute("id")! % 3;
    for (var mines = system.Elements("Planet").Attributes("harvesting_resource_id").Count(); mines < wanted; mines++)
    {
        // A grid of 20 units, from -420 to 420 across and from -220 to 260 down.
        var spots = from x in Enumerable.Range(-21, 43) from y in Enumerable.Range(-11, 25) select (X: 20 * x, Y: 20 * y);
        // Takes the spot whose nearest body is farthest away. The system needs at least one body,
        // or Min throws; mines added in earlier turns are measured too.
        var (spot, room) = spots.Where(spot => Math.Sqrt(spot.X * spot.X + spot.Y * spot.Y) is > 130 and < 420)
            .Select(spot => (spot, system.Elements().Min(body => Away(body, spot)))).MaxBy(place => place.Item2);
        // Even the best spot is too crowded, so the star stays with fewer mines than wanted.
        if (room < 95)
            break;

        // Each kind of ore has its places. Of two of a kind, the later one is told by its number.
        var ore = ores[mines % ores.Length];
        var place = ore switch { 2 => "rubble", 3 => "shoal", 4 => "drift", 5 => "quarry", _ => "well" };
        // The first of a kind bears the star's bare name; with one twin present the next is called
        // II.
        var twins = system.Elements().Count(body => (string?)body.Attribute("place") == place);
        var name = (string)system.Attribute("name")! + (twins == 0 ? "" : " " + Roman(twins + 1));
        var last = system.Elements().Max(body => (int)body.Attribute("id")!);
        // Goes behind the last body that is no spawn point, so spawn points stay at the end. The
        // scale comes from the id, 46 to 58, and uses no draw.
        system.Elements().Last(body => body.Name != "MarauderSpawnPoint").AddAfterSelf(new XElement("Planet",
            new XAttribute("id", last + 1), new XAttribute("x", spot.X), new XAttribute("y", spot.Y), new XAttribute("name", name), new XAttribute("place", place),
            new XAttribute("look", "asteroids"), new XAttribute("scale", 46 + last % 13), new XAttribute("harvesting_resource_id", ore)));
    }

    // Stations stand around their planet.
    static double Away(XElement body, (int X, int Y) spot) =>
        Math.Sqrt(Math.Pow((int)body.Attribute("x")! - spot.X, 2) + Math.Pow((int)body.Attribute("y")! - spot.Y, 2)) - (body.Name == "PlayerContainer" ? 90 : 0);
}

void Write()
{
    var text = new StringBuilder("""
        <!-- The stars, what stands in them, and the lanes between them. Ids name the texts too: keep them for ever. A lane leads both ways. A ship flies
             none that is longer than its warp range: beyond level 10, 20 and 30 better ones are needed. "look", "star" and "sky" are rows of looks.xml,
             "place" is one of place_names.csv. Most of it was made by build/galaxy/make-galaxy.cs. -->
        <galaxy>

        """);
    // Element draws from the shared random, so the order of stars here also decides their suns and
    // hazards.
    foreach (var region in stars.GroupBy(star => star.Region!).OrderBy(region => region.Key.Level))
    {
        text.Append(CultureInfo.InvariantCulture, $"  <!-- {region.Key.Title}: levels {region.Min(star => star.Level)} to {region.Max(star => star.Level)} -->\n");
        foreach (var star in region.OrderBy(star => star.Level).ThenBy(star => star.Id))
            text.Append(Element(star));
    }

    // Ordered by the lower id and then the higher one, whichever way round the lane was made.
    foreach (var lane in lanes.OrderBy(lane => Math.Min(lane.From.Id, lane.To.Id)).ThenBy(lane => Math.Max(lane.From.Id, lane.To.Id)))
        text.Append(Line(lane));
    // Written in one go at the end, so an exception on the way leaves the old file as it was.
    File.WriteAllText(file, text.Append("</galaxy>\n").ToString());
}

string Element(Star star)
{
    var region = star.Region!;
    var hazard = star.Old == null && star.Level >= 12 && random.NextDouble() < region.Danger;
    // Built anew for kept stars as well: their id, name, place, level and bodies carry over, while
    // faction, sun, sky and priority are set here.
    var made = new XElement("system", new XAttribute("id", star.Id), new XAttribute("name", star.Name), new XAttribute("x", star.X), new XAttribute("y", star.Y),
        new XAttribute("level", star.Level), new XAttribute("priority", star.Priority));
    if (region.Faction > 0)
        made.SetAttributeValue("faction", region.Faction);
    made.SetAttributeValue("star", Pick(region.Suns));
    made.SetAttributeValue("sky", region.Sky);
    if (star.DeepSpace)
        made.SetAttributeValue("deep_space", "true");
    if (hazard)
    {
        made.SetAttributeValue("hazard", region.Hazard);
        // Whole-number division: levels 12 to 21 give 1, level 22 gives 2, and level 52 gives 5.
        made.SetAttributeValue("hazard_level", Math.Clamp((star.Level - 2) / 10, 1, 5));
    }

    // Elements that already have a parent are copied when added, so Dig changes only this copy and
    // not Old or Made.
    made.Add((star.Old ?? star.Made).Elements());
    Dig(made, region.Ores);
    // Indents by two spaces and drops carriage returns, so the text is the same on every platform.
    return string.Join('\n', made.ToString().Split('\n').Select(line => "  " + line.TrimEnd('\r'))) + "\n";
}

// Optional attributes are written only when set; zero means that there is no mission or toll.
static string Line(Lane lane)
{
    var made = new XElement("lane", new XAttribute("from", lane.From.Id), new XAttribute("to", lane.To.Id), new XAttribute("distance", lane.Distance));
    if (lane.Highway)
        made.SetAttributeValue("highway", "true");
    if (lane.Mission > 0)
        made.SetAttributeValue("mission", lane.Mission);
    if (lane.Toll > 0)
    {
        made.SetAttributeValue("toll_resource", lane.TollResource);
        made.SetAttributeValue("toll", lane.Toll);
    }

    return $"  {made}\n";
}

T Pick<T>(T[] choices) => choices[random.Next(choices.Length)];

// 0 below level 10, 1 below 20, 2 below 30, and 3 from there on.
static int Tier(Star star) => Math.Min(star.Level / 10, 3);

static double Distance(Star star, double x, double y) => Math.Sqrt(Math.Pow(star.X - x, 2) + Math.Pow(star.Y - y, 2));

// Covers 1 to 7; other numbers throw.
static string Roman(int number) => new[] { "I", "II", "III", "IV", "V", "VI", "VII" }[number - 1];

internal sealed class Star
{
    /// <summary>
    /// New stars keep Id 0 until Name and Priority 0 until Gate, which reads that zero as not yet
    /// set.
    /// </summary>
    public int Id, X, Y, Level, Priority;
    public string Name = "";
    public bool DeepSpace;
    public Region? Region;

    /// <summary>The star as it stood in the file, if it stays.</summary>
    public XElement? Old;

    /// <summary>
    /// Only a holder for the bodies that Furnish adds; Element moves its children's copies into the
    /// final system.
    /// </summary>
    public XElement Made { get; } = new("system");
}

internal sealed class Lane(Star from, Star to)
{
    public Star From { get; } = from;

    public Star To { get; } = to;

    public int Distance, Mission, TollResource, Toll;
    public bool Highway;

    /// <summary>
    /// Ignores direction, as lanes lead both ways.
    /// </summary>
    public bool Has(Star star) => From == star || To == star;
}

/// <param name="Danger">The share of its stars that harm ships.</param>
internal sealed record Region(
    string Title, int X, int Y, int Level, int Faction, string Sky, string[] Suns, int[] Ores, int Hazard, double Danger, string Beginnings, string Endings)
{
    /// <summary>
    /// Position and level are a centre of pull for SetLevels, not borders: a region may hold stars
    /// well above or below its level.
    /// </summary>
    public static readonly Region[] All =
    [
        new("The Aldermarch", -1800, -1800, 2, 0, "dawn", ["yellow", "orange", "yellow"], [2, 5, 6], 1, 0,
            "Alder Bran Thorn Fen Hazel Rowan Wych Lark Marl Heath Sedge Brook Ash Fallow", "mere wick holt ford combe dale stow leigh"),
        new("The Weir", -500, -1800, 6, 0, "teal", ["white", "yellow", "orange"], [2, 3, 5], 1, 0,
            "Gren Hald Skar Tarn Brim Lind Vor Ulf Stig Rav Eik Torv", "vik heim sund fjell moor gard nes"),
        new("The Hollow Shore", -1900, -300, 7, 0, "violet", ["orange", "red", "yellow"], [2, 5, 6], 2, 0,
            "Isel Mor Quen Sael Tir Wen Lor Cael Nim Ael Bel Dor", "wyn eth ora ire anth oss ell"),
        new("The Amber Reach", -900, -500, 8, 1, "amber", ["yellow", "white", "orange"], [2, 3, 6], 2, 0,
            "Car Ver Tal Mar Sol Val Cor Bel Lum Aur Ser Pel", "avan ennis ora idium essa onde ava"),
        new("The Karsk Dominion", 700, -1700, 14, 1, "rust", ["red", "redgiant", "orange"], [2, 3, 4], 3, 0.12,
            "Kar Drov Zhar Grim Volk Tarn Brak Skov Rud Gor Krel Vost", "ask ovar enko ost ograd itsa una"),
        new("The Lantern Stars", -1700, 900, 14, 2, "teal", ["white", "blue", "yellow"], [3, 4, 6], 2, 0.1,
            "Shi Ama Kiro Haru Nori Tsuki Mizu Sora Yuki Kaze Aki Hoshi", "ren mori da no sei ka nami"),
        new("The Quiet", -100, 300, 15, 0, "ink", ["red", "neutron", "white"], [3, 4, 5], 4, 0.22,
            "Sil Umbr Noct Vesp Ten Mist Lethe Somn Vael Ner Hesp Obl", "ara is enor ion ura ane ith"),
        new("The Emerald Veil", -600, 1500, 21, 2, "green", ["yellow", "white", "blue"], [3, 4, 6], 1, 0.15,
            "Oma Kala Lani Moa Nalu Hana Pua Kai Mele Wai Luna Hoku", "lei nui ma hiva loa roa pele"),
        new("The Iron Steps", 1200, -700, 24, 1, "rust", ["redgiant", "red", "white"], [2, 3, 4], 3, 0.15,
            "Hark Brand Eisen Stahl Wolf Falk Adler Grau Donner Nord Rabe Sturm", "berg wald feld hafen tor mark stein"),
        new("The Pilgrim Way", 600, 700, 27, 3, "dawn", ["white", "yellow", "blue"], [3, 4, 5], 4, 0.12,
            "San Mira Alma Cielo Oro Rio Luz Sierra Plata Vela Mar Torre", "bel dor essa ena alta ondo ira"),
        new("The Shattered Ring", 2000, -300, 33, 0, "ink", ["neutron", "blue", "red"], [4, 5, 6], 3, 0.3,
            "Xan Zeph Kry Thal Phos Lyr Myr Dys Ech Pyr Oph Ster", "axis ora eon ides ion ys aros"),
        new("The Azure Crown", 1400, 900, 36, 3, "azure", ["blue", "white", "blue"], [3, 4, 6], 2, 0.18,
            "Azh Far Nur Qas Rah Sah Zar Jal Khas Lay Mah Tav", "aran ira amar ul eem ada oun"),
        new("The Burning Deep", 400, 2000, 39, 0, "ember", ["redgiant", "red", "blue"], [4, 5, 6], 4, 0.3,
            "Ign Cald Scor Fyr Smol Cind Pyre Ember Sear Ash Brim Char", "os era ath ax une ir arn"),
        new("The Last Light", 1700, 1700, 44, 0, "violet", ["neutron", "blue", "redgiant"], [4, 5, 6], 3, 0.35,
            "Ult Fin Omen Zen Term Vast Eth Aeon Null Apex Void Orph", "ima era ith une ael or yx"),
    ];

    /// <summary>
    /// Joins each beginning with each ending and merges a letter that would double: "Gren" and
    /// "nes" make "Grenes", "Skar" and "gard" make "Skargard".
    /// </summary>
    public IEnumerable<string> Names => Beginnings.Split(' ').SelectMany(_ => Endings.Split(' '), (first, last) => first[^1] == last[0] ? first + last[1..] : first + last);
}
