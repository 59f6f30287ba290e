using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Google.Protobuf;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Galaxy;

/// <summary>content/server/hostiles.xml: who lurks where.</summary>
internal sealed class HostileKinds
{
    private readonly List<HostileKind> _kinds;
    private readonly List<Warship> _warships;
    private readonly List<(HostileKind Kind, bool IsTogether)> _giants;

    public HostileKinds(LocalServerOptions options, StarMap map)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "hostiles.xml"));
        _kinds = file.Root.Elements("hostile").Select(element => Read(file, element)).ToList();
        _warships = file.Root.Elements("warship").Select(element => new Warship(file.Read<long>(element, "loca"), file.Read<long>(element, "faction"), file.Read<long>(element, "hull"))).ToList();
        _giants = [.. file.Root.Elements("giant").Select(element => (Read(file, element, "together"), file.Read<bool>(element, "together", false)))];
        if (map.Systems.Find(system => !_kinds.Any(kind => LivesIn(kind, system))) is { } empty)
        {
            file.Fault(file.Root, $"No hostile has the level of system {empty.Id}, {empty.Level}.");
        }

        file.Check();
        var table = new StaticSyncMarauderInfoResponse();
        foreach (var system in map.Systems)
        {
            foreach (var (camp, kind) in In(system))
            {
                var level = system.LevelAt(camp);
                table.MarauderInfo[InfoId(kind, level)] = new MarauderInfo { MinLevel = Camps.WeakestOf(level), MaxLevel = Camps.StrongestOf(level), HullType = kind.Type };
            }

            foreach (var (giant, _) in _giants.Where(giant => LivesIn(giant.Kind, system)))
            {
                table.MarauderInfo[InfoId(giant, system.Level)] = new MarauderInfo { MinLevel = system.Level, MaxLevel = system.Level, HullType = giant.Type };
            }
        }

        Table = new StaticTable(EntityGroup.Types.Type.MarauderInfo, nameof(StaticSyncMarauderInfoResponse), table.ToByteString());
    }

    /// <summary>What the client's map tells about the hostiles of a star that it shows from afar.</summary>
    public StaticTable Table { get; }

    /// <summary>The row of <see cref="Table"/> for a kind at a camp of this level.</summary>
    public static long InfoId(HostileKind kind, int level) => kind.Id * 100 + level;

    /// <summary>Who lurks at each camp of the system, always the same.</summary>
    public IEnumerable<(Body Camp, HostileKind Kind)> In(StarSystem system)
    {
        var kinds = _kinds.Where(kind => LivesIn(kind, system)).ToList();
        return system.Bodies.Where(body => body.Kind == Body.MarauderSpawnPoint).Select(camp => (camp, kinds[(int)(camp.Id * 31 / 7 % kinds.Count)]));
    }

    /// <summary>All that live at stars of this level; the strongest of all beyond the last one.</summary>
    public IReadOnlyList<HostileKind> At(int level) => _kinds.FindAll(kind => kind.From <= level && level <= kind.To) is { Count: > 0 } there ? there : [_kinds.MaxBy(static kind => kind.To)!];

    /// <summary>Whom only armadas can attack, at stars of this level.</summary>
    /// <param name="level">Of the star.</param>
    /// <param name="isTogether">Those who hold a dead gate with others, or those who wait alone.</param>
    public IReadOnlyList<HostileKind> Giants(int level, bool isTogether) =>
        [.. _giants.Where(giant => giant.IsTogether == isTogether && giant.Kind.From <= level && level <= giant.Kind.To).Select(static giant => giant.Kind)];

    /// <summary>What a faction sends out; null for one without ships.</summary>
    public Warship? WarshipOf(long faction) => _warships.Find(ship => ship.Faction == faction);

    /// <summary>Whose warship has the name; -1 for all others.</summary>
    public long FactionOf(long name) => _warships.Find(ship => ship.Id == name)?.Faction ?? -1;

    public long CrateOf(long kind) => _kinds.Concat(_giants.Select(static giant => giant.Kind)).FirstOrDefault(hostile => hostile.Id == kind)?.Crate ?? 0;

    private static bool LivesIn(HostileKind kind, StarSystem system) => kind.From <= system.Level && system.Level <= kind.To;

    private static HostileKind Read(TableFile file, XElement element, params string[] more)
    {
        file.Allow(element, ["loca", "type", "hull", "from", "to", "cargo", "crate", .. more]);
        if (!Enum.TryParse<HullType>(file.Text(element, "type"), ignoreCase: true, out var type))
        {
            file.Fault(element, $"There is no hull type \"{(string?)element.Attribute("type")}\".");
        }

        return new HostileKind(
            file.Read<long>(element, "loca"), type, file.Read<long>(element, "hull"), file.Read<int>(element, "from"), file.Read<int>(element, "to"), file.Read<long>(element, "cargo"),
            file.Read<long>(element, "crate"));
    }
}
