using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Territories;

/// <summary>content/server/territories.xml: the territories, when they are fought for, and what their owners can switch on.</summary>
internal sealed class TerritoryMap : IContentTexts
{
    private readonly Dictionary<long, Territory> _byId;
    private readonly Dictionary<long, Territory> _bySystem = [];
    private readonly Dictionary<int, (int Zeal, int Relay, Dictionary<long, long> Price)> _tiers;

    public TerritoryMap(LocalServerOptions options, StarMap map)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "territories.xml"));
        var names = new TaggedTexts(Path.Combine(options.ContentFolder, "server", "territory_names.csv"));
        _tiers = file.Root.Elements("tier").ToDictionary(tier => file.Read<int>(tier, "level"), tier => (file.Read<int>(tier, "zeal"), file.Read<int>(tier, "relay"), ReadPrice(file, tier)));
        Services = file.Root.Elements("service").Select(service => new TerritoryService(file.Read<long>(service, "id"), file.Read<long>(service, "buff"),
            file.Read<int>(service, "from_tier"), (Rarity)file.Read<int>(service, "rarity"), ReadPrice(file, service))).ToDictionary(service => service.Id);
        foreach (var element in file.Root.Elements("territory"))
        {
            var territory = Read(file, element);
            All.Add(territory);
            if (!names.Has(territory.Key) || !_tiers.ContainsKey(territory.Tier))
            {
                file.Fault(element, "It has no name in territory_names.csv, or no tier.");
            }

            if (!territory.Systems.Contains(map.FindBody(territory.Embassy).System?.Id ?? 0))
            {
                file.Fault(element, $"The planet {territory.Embassy} stands elsewhere.");
            }

            if (territory.Systems.FirstOrDefault(system => map.Find(system) == null || !_bySystem.TryAdd(system, territory)) is > 0 and var odd)
            {
                file.Fault(element, $"There is no system {odd}, or it has a territory.");
            }
        }

        if (map.Systems.Where(system => Of(system.Id) == null).SelectMany(system => system.Bodies).FirstOrDefault(body => body.IsForOwners) is { } mine)
        {
            file.Fault(file.Root, $"The mine {mine.Id} is for the owners of a territory, and lies in none.");
        }

        file.Check();
        _byId = All.ToDictionary(territory => territory.Id);
        Names = All.ConvertAll(territory => (territory.Id, names[territory.Key].ByLanguage));
        foreach (var territory in All)
        {
            territory.Neighbours.AddRange(territory.Systems.SelectMany(system => map.Find(system)!.Lanes).Select(lane => Of(lane.To)).OfType<Territory>()
                .Where(other => other != territory).Select(other => other.Id).Distinct().Order());
        }
    }

    public List<Territory> All { get; } = [];

    public IReadOnlyDictionary<long, TerritoryService> Services { get; }

    public IEnumerable<(long Id, IReadOnlyDictionary<string, string> Name)> Names { get; }

    public Territory? Find(long id) => _byId.GetValueOrDefault(id);

    /// <summary>The one that a system belongs to, or null.</summary>
    public Territory? Of(long system) => _bySystem.GetValueOrDefault(system);

    /// <summary>What an alliance pays to join a fight for it.</summary>
    public IReadOnlyDictionary<long, long> PriceOf(Territory territory) => _tiers[territory.Tier].Price;

    /// <summary>How many points an alliance that the server plays makes there, more or less.</summary>
    public int ZealOf(Territory territory) => _tiers[territory.Tier].Zeal;

    /// <summary>What a relay earns whoever holds it, in each minute of a fight. 0 outside of territories.</summary>
    public int RelayPointsAt(long system) => Of(system) is { } territory ? _tiers[territory.Tier].Relay : 0;

    private static Territory Read(TableFile file, XElement element)
    {
        file.Allow(element, "id", "key", "tier", "overlay", "art", "embassy", "systems");
        return new Territory(file.Read<long>(element, "id"), file.Text(element, "key"), file.Read<int>(element, "tier"), file.Read<long>(element, "overlay"), file.Read<long>(element, "art"),
            file.Read<long>(element, "embassy"), [.. file.Text(element, "systems").Split(' ').Select(system => long.Parse(system, CultureInfo.InvariantCulture))],
            [.. element.Elements("takeover").Select(window => new TakeoverWindow(file.Read<int>(window, "weekday"), file.Read<int>(window, "hour"), file.Read<int>(window, "minutes")))]);
    }

    private static Dictionary<long, long> ReadPrice(TableFile file, XElement element) =>
        element.Elements("cost").ToDictionary(cost => file.Read<long>(cost, "resource"), cost => file.Read<long>(cost, "amount"));
}
