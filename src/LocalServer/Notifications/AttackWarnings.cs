using System;
using System.Globalization;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Notifications;

/// <summary>Tells players of each fleet that is on its way to attack what is theirs.</summary>
internal sealed class AttackWarnings : IPlayerState, IMoveFollower
{
    // A fleet that turned away is told of once more, as one whose time is over: that takes the warning off the screen.
    private static readonly TimeSpan s_toldAfterTheEnd = TimeSpan.FromSeconds(30);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly DeployedFleets _fleets;
    private readonly Ships _ships;
    private readonly StatusEffects _effects;
    private readonly Roster _roster;
    private readonly DockingPoints _dockingPoints;
    private readonly AccountBook _accounts;
    private readonly Starbases _starbases;
    private readonly PeaceShields _shields;
    private readonly Diplomacy _diplomacy;
    private readonly HostileKinds _kinds;
    private readonly GamePush _push;

    public AttackWarnings(Database database, ServerClock clock, DeployedFleets fleets, Ships ships, StatusEffects effects, Roster roster, DockingPoints dockingPoints, AccountBook accounts,
        Starbases starbases, PeaceShields shields, Diplomacy diplomacy, HostileKinds kinds, GamePush push)
    {
        (_database, _clock, _fleets, _ships, _effects, _roster, _dockingPoints) = (database, clock, fleets, ships, effects, roster, dockingPoints);
        (_accounts, _starbases, _shields, _diplomacy, _kinds, _push) = (accounts, starbases, shields, diplomacy, kinds, push);
        // The fleet is 0 where the station is the target.
        _database.Table("attack_warning (attacker integer primary key, id text, player text, fleet int, told text, lands text)");
        _database.Run($"create index if not exists attack_warning_player on attack_warning (player)");
    }

    private sealed record Warning(long Attacker, string Id, string Player, long Fleet, DateTime Told, DateTime Lands);

    /// <summary>The fleet has a new course, or none any more.</summary>
    public void Follow(FleetInSpace attacker)
    {
        // Most hostiles only fly about.
        if (attacker.Type != DeployedFleetType.Player && attacker.Course is { Wish: not TargetAction.Attack })
        {
            return;
        }

        var known = _database.One($"select * from attack_warning where attacker = {attacker.Id}", Read);
        var (player, fleet) = attacker.Course is { } course ? TargetOf(attacker, course) : ("", 0);
        var isSame = known != null && known.Player == player && known.Fleet == fleet && known.Lands > _clock.Now - s_toldAfterTheEnd;
        if (known != null && !isSame && known.Lands > _clock.Now)
        {
            _database.Run($"update attack_warning set lands = {WireTime.Write(_clock.Now)} where attacker = {attacker.Id}");
            _push.AskToSync(known.Player);
        }

        if (player != "")
        {
            // Whoever only follows a target that flees begins no second attack.
            var (id, told) = isSame ? (known!.Id, known.Told) : (Guid.NewGuid().ToString("N"), _clock.Now);
            _database.Run($"""
                insert or replace into attack_warning (attacker, id, player, fleet, told, lands)
                values ({attacker.Id}, {id}, {player}, {fleet}, {WireTime.Write(told)}, {WireTime.Write(attacker.Course!.Arrives)})
                """);
            _push.AskToSync(player);
        }
    }

    public void AddTo(GameReply reply, Player player)
    {
        var since = WireTime.Write(_clock.Now - s_toldAfterTheEnd);
        reply.News.AddRange(_database.All($"select * from attack_warning where player = {player.Id} and lands > {since} order by lands", Read)
            .ConvertAll(warning => Describe(IsAimedAtSomething(warning, player) ? warning : warning with { Lands = warning.Told })));
    }

    /// <summary>Whoever was on the way to the player's station finds nobody.</summary>
    public void HasMoved(Player before, Player after) => _database.Run($"delete from attack_warning where player = {after.Id}");

    /// <summary>A ship can leave its mine or hide, and a station be towed away or have a truce, before the attacker is there.</summary>
    private bool IsAimedAtSomething(Warning warning, Player player) =>
        _fleets.Find(warning.Attacker) is { Course: { } course } attacker && TargetOf(attacker, course) == (warning.Player, warning.Fleet) && (warning.Fleet == 0
            ? course.LastSystem == _starbases.HomeSystem(player) && !(_shields.Of(player.Id)?.Until > warning.Lands)
            : course.LastSystem == _fleets.Find(warning.Fleet)!.System && !(_effects.EndOf(warning.Fleet, StatusEffectType.Cloaked) > warning.Lands));

    private static Warning Read(Microsoft.Data.Sqlite.SqliteDataReader row) =>
        new(row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetInt64(3), WireTime.Read(row.GetString(4)), WireTime.Read(row.GetString(5)));

    /// <returns>An empty name when the fleet means no harm, or only to somebody whom the server plays.</returns>
    private (string Player, long Fleet) TargetOf(FleetInSpace attacker, Course course)
    {
        var target = course.Wish switch
        {
            TargetAction.Attack => _fleets.Find(long.Parse(course.Subject, CultureInfo.InvariantCulture)),
            TargetAction.Capture when _dockingPoints.TryFind(attacker.Instance, long.Parse(course.Subject, CultureInfo.InvariantCulture)) is { IsFree: false } point => _fleets.Find(point.Fleet),
            _ => null,
        };
        var owner = course.Wish == TargetAction.AttackStation ? course.Subject : target?.Owner ?? "";
        return owner != attacker.Owner && _accounts.Find(owner) is { IsPlayedByServer: false } player && !(_accounts.Find(attacker.Owner) is { } other && _diplomacy.Forbids(other, player))
            ? (owner, target?.Id ?? 0) : ("", 0);
    }

    private Notification Describe(Warning warning)
    {
        var crew = _ships.In(warning.Attacker);
        var warship = _fleets.Find(warning.Attacker) is { Type: DeployedFleetType.Marauder } hostile ? hostile.Name : 0;
        var scan = new QuickScanFleetData
        {
            FleetType = warship == 0 ? DeployedFleetType.Player : DeployedFleetType.Marauder, TargetId = crew.FirstOrDefault()?.Owner ?? "", TargetFleetId = warning.Attacker,
            FactionId = _kinds.FactionOf(warship), IdRefs = new IdRefs { LocaId = warship, ArtId = warship },
        };
        foreach (var officer in _roster.In(warning.Attacker))
        {
            scan.BridgeOfficers[officer.Seat] = new QuickScanFleetData.Types.FleetCrewData { OfficerId = officer.Id, Level = officer.Level, Rank = officer.Rank };
        }

        foreach (var ship in crew)
        {
            scan.ShipLevels[ship.Id] = ship.Level;
        }

        var attack = new Notification.Types.IncomingFleetParams { QuickScanResult = scan };
        if (warning.Fleet == 0)
        {
            (attack.TargetType, attack.TargetUserId) = (NotificationIncomingAttackTargetType.Station, warning.Player);
        }
        else
        {
            (attack.TargetType, attack.TargetFleetId) = (NotificationIncomingAttackTargetType.Fleet, warning.Fleet);
        }

        return new Notification
        {
            Uuid = warning.Id, ProducerType = NotificationProducerType.IncomingFleet, CreatedTimestamp = Timestamp.FromDateTime(warning.Told),
            ExpiryTimestamp = Timestamp.FromDateTime(warning.Lands), IncomingFleetParams = attack,
        };
    }
}
