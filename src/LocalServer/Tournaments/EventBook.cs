using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Tournaments;

/// <summary>content/server/events.xml: all events that there ever are.</summary>
internal sealed class EventBook
{
    private readonly Dictionary<string, EventPlan> _plans;

    public EventBook(LocalServerOptions options)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "events.xml"));
        var buckets = file.Root.Elements("bucket")
            .Select(line => new EventBucket(file.Read<long>(line, "id"), file.Text(line, "name"), file.Read<int>(line, "order"))).ToDictionary(static bucket => bucket.Name);
        var plans = file.Root.Elements("event").Select(line => Read(file, line, buckets)).ToList();
        if (plans.GroupBy(static plan => plan.Key).FirstOrDefault(static same => same.Count() > 1) is { } twins)
        {
            file.Fault(file.Root, $"{twins.Key} stands here twice.");
        }

        file.Check();
        _plans = plans.ToDictionary(static plan => plan.Key);
    }

    public IEnumerable<EventPlan> All => _plans.Values;

    public EventPlan? Find(string key) => _plans.GetValueOrDefault(key);

    private static EventPlan Read(TableFile file, XElement line, Dictionary<string, EventBucket> buckets)
    {
        var key = file.Text(line, "key");
        var (isRace, isForNewcomers) = (file.Read<bool>(line, "race", false), file.Read<bool>(line, "newcomers", false));
        if (isRace && file.Read<bool>(line, "alliances", false))
        {
            file.Fault(line, $"{key} is a race and for alliances. The rows of a race have the names of players.");
        }

        var category = ReadWord<EventCategories>(file, line, "kind");
        var rules = line.Elements("points").Select(rule => new PointRule(
            ReadDeed(file, rule), file.Read<double>(rule, "each", 1), file.Read<bool>(rule, "by_level", false),
            file.Read<int>(rule, "from_level", 0), file.Read<long>(rule, "resource", 0), file.Read<bool>(rule, "abroad", false))).ToList();
        var plan = new EventPlan(key, category)
        {
            IsRace = isRace,
            IsForAlliances = file.Read<bool>(line, "alliances", false),
            JoinsItself = file.Read<bool>(line, "joins_itself", false),
            IsForNewcomers = isForNewcomers,
            Opens = isForNewcomers ? default : DateTime.SpecifyKind(file.Read<DateTime>(line, "opens"), DateTimeKind.Utc),
            Every = isForNewcomers ? TimeSpan.MaxValue : file.Read<TimeSpan>(line, "every"),
            Lasts = file.Read<TimeSpan>(line, "lasts"),
            Announced = file.Read<TimeSpan>(line, "announced", TimeSpan.Zero),
            Shown = file.Read<TimeSpan>(line, "shown", TimeSpan.Zero),
            Shortest = file.Read<TimeSpan>(line, "shortest", TimeSpan.Zero),
            Order = file.Read<int>(line, "order", 0),
            Picture = category == EventCategories.Dailygoals ? "" : file.Text(line, "picture"),
            Icon = line.Attribute("icon") == null && rules.Count > 0 ? rules[0].For.Sign : file.Text(line, "icon"),
            PictureFile = line.Attribute("picture_file") == null ? "" : file.Text(line, "picture_file"),
            IconFile = line.Attribute("icon_file") == null ? "None" : file.Text(line, "icon_file"),
            IsPromoted = file.Read<bool>(line, "promoted", false),
            Price = line.Elements("price").ToDictionary(price => file.Read<long>(price, "resource"), price => file.Read<long>(price, "amount")),
            Rules = rules,
            Way = line.Element("way") is { } way ? (file.Read<long>(way, "resource"), file.Read<long>(way, "amount")) : default,
            Steps = [.. line.Elements("prize").Select((prize, place) => ReadStep(file, prize, isRace, $"{key}/{place}"))],
            Winner = line.Element("winner") is { } winner ? ReadGoods(file, winner, file.Read<long>(winner, "at"), file.Read<long>(winner, "at"), key) : null,
            Bucket = line.Attribute("bucket") is { } bucket ? buckets.GetValueOrDefault(file.Text(line, bucket.Name.LocalName)) : null,
            Season = (string?)line.Attribute("season") ?? "",
            IsOfTerritories = file.Read<bool>(line, "territories", false),
            Pass = file.Read<long>(line, "pass", 0),
            Module = line.Attribute("module") == null ? null : file.Read<long>(line, "module"),
            IsForCompleteStations = line.Attribute("complete") == null ? null : file.Read<bool>(line, "complete"),
            MarksMap = file.Read<bool>(line, "marks_map", false),
            Film = (string?)line.Attribute("film") ?? "",
            Whole = (string?)line.Attribute("of") ?? "",
            IsInOrder = file.Read<bool>(line, "in_order", false),
        };
        file.Know(line.Attribute("season"));
        file.Know(line.Attribute("film"));
        file.Know(line.Attribute("of"));
        if (plan.Lasts <= TimeSpan.Zero || plan.Announced + plan.Lasts + plan.Shown > plan.Every)
        {
            file.Fault(line, "It has to be over, and shown no more, before it is announced again.");
        }

        if (plan.Steps.Zip(plan.Steps.Skip(1)).Any(static pair => pair.First.To >= pair.Second.To))
        {
            file.Fault(line, "Prizes stand in the order of their points or places.");
        }

        return plan;
    }

    private static EventStep ReadStep(TableFile file, XElement prize, bool isRace, string name)
    {
        var to = file.Read<long>(prize, isRace ? "to" : "at");
        return ReadGoods(file, prize, isRace ? file.Read<long>(prize, "from", to) : 0, to, name);
    }

    private static EventStep ReadGoods(TableFile file, XElement prize, long from, long to, string name)
    {
        var goods = prize.Elements().Select(good => Inventory.Find.Read(file, good)).ToList();
        if (goods.Count == 0 || goods.Exists(static good => good.IsOpen))
        {
            file.Fault(prize, "A prize brings something, and everybody can read what.");
        }

        var isOne = goods is [{ Type: not (InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryChest) }];
        return new EventStep(from, to, goods, isOne ? 0 : (uint)KeyHash.Of(name));
    }

    private static Deed ReadDeed(TableFile file, XElement rule)
    {
        if (Deed.Find(file.Text(rule, "for")) is { } deed)
        {
            return deed;
        }

        file.Fault(rule, $"Nobody can count that. There are {string.Join(", ", Deed.All.Select(static known => known.Key))}.");
        return Deed.All[0];
    }

    private static T ReadWord<T>(TableFile file, XElement line, string name)
        where T : struct, Enum
    {
        if (!Enum.TryParse<T>(file.Text(line, name).Replace("_", "", StringComparison.Ordinal), ignoreCase: true, out var value))
        {
            file.Fault(line, $"There is no such \"{name}\".");
        }

        return value;
    }
}
