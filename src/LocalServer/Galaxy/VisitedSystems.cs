using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Galaxy;

/// <summary>The stars a player has been to, and which of them the player may look into.</summary>
internal sealed class VisitedSystems : IPlayerState
{
    private readonly Database _database;
    private readonly StarMap _map;
    private readonly Starbases _starbases;
    private readonly DeployedFleets _fleets;
    private readonly ArmadaBook _armadas;
    private readonly AllianceBook _alliances;
    private readonly AllianceStations _stations;
    private readonly Takeovers _takeovers;

    public VisitedSystems(
        Database database, StarMap map, Starbases starbases, DeployedFleets fleets, ArmadaBook armadas, AllianceBook alliances, AllianceStations stations, Takeovers takeovers)
    {
        (_database, _map, _starbases, _fleets, _armadas, _alliances, _stations, _takeovers) = (database, map, starbases, fleets, armadas, alliances, stations, takeovers);
        _database.Table("visited_system (player text, system int, primary key (player, system)) without rowid");
    }

    /// <summary>Returns whether it was the first time.</summary>
    public bool Visit(Player player, long system) =>
        system != _starbases.HomeSystem(player) && _database.Run($"insert or ignore into visited_system (player, system) values ({player.Id}, {system})") > 0;

    /// <summary>The faction whose first system this is for the player; -1 for none.</summary>
    public long MetIn(Player player, long system) =>
        _map.Find(system)?.Faction is > 0 and var faction && Of(player).Count(seen => seen.Faction == faction) == 1 ? faction : -1;

    /// <summary>
    /// Whether the player sees what moves there, and who. Out in deep space that takes a fleet on the spot, the station that the player's alliance shares, or its territory.
    /// </summary>
    public bool CanLookInto(Player player, StarSystem system) =>
        system.Id == _starbases.HomeSystem(player) || _fleets.Of(player.Id).Exists(fleet => fleet.System == system.Id && fleet.State != DeployedFleetState.Warping)
            || (!system.DeepSpace || _takeovers.IsOwnerAt(player, system.Id)) && HasVisited(player, system.Id)
        || IsCalledTo(player, system.Id) || system == _stations.SystemFor(player);

    /// <summary>Whether the player sees the sun and the planets; a fleet on its way there is enough.</summary>
    public bool Knows(Player player, StarSystem system) =>
        CanLookInto(player, system) || _fleets.Of(player.Id).Exists(fleet => fleet.Course?.LastSystem == system.Id);

    /// <summary>The client leads the player back into the galaxy.</summary>
    public static Refusal OutOfSight() => new(7, "game_world", "You can't look into this system.");

    /// <summary>Lists the systems that the player has seen, and the home system.</summary>
    public IEnumerable<StarSystem> Of(Player player)
    {
        var visited = _database.All($"select system from visited_system where player = {player.Id}", row => row.GetInt64(0)).Append(_starbases.HomeSystem(player)).ToHashSet();
        return _map.Systems.Where(system => visited.Contains(system.Id));
    }

    public void AddTo(GameReply reply, Player player)
    {
        var visited = Of(player).ToHashSet();
        if (_stations.SystemFor(player) is { } shared)
        {
            visited.Add(shared);
        }

        reply.Json["visited_systems"] = new JsonArray([.. _map.Systems.Select(system => JsonValue.Create(visited.Contains(system)))]);
    }

    /// <summary>Whether the player's alliance gathers or fights there: members tell each other what they see.</summary>
    private bool IsCalledTo(Player player, long system) =>
        _alliances.MemberAt(player.Id) is { } member
            && (_armadas.All(player.Instance).Exists(armada => armada.System == system && armada.Alliance == member.Alliance)
                || _fleets.In(player.Instance, system).Exists(fleet => fleet.IsFighting && _alliances.MemberAt(fleet.Owner)?.Alliance == member.Alliance));

    private bool HasVisited(Player player, long system) =>
        _database.One($"select 1 from visited_system where player = {player.Id} and system = {system}", row => row.GetInt64(0)) != 0;
}
