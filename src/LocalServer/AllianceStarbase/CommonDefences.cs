using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>What defends the station that an alliance shares: guns like those of a giant, too strong for any single fleet. They grow with its modules, and most with the watch room.</summary>
internal sealed class CommonDefences
{
    public const long WatchRoom = 1020;

    private const long FirstId = 1L << 41;
    private const long Hull = 14;
    private const string Crew = "station";

    /// <summary>The guns of a station that has no modules.</summary>
    private const int Bare = 4;
    private const double ForAModule = 0.7;

    private readonly Database _database;
    private readonly AllianceStations _stations;
    private readonly Ships _ships;
    private readonly ServerClock _clock;

    public CommonDefences(Database database, AllianceStations stations, Ships ships, ServerClock clock)
    {
        (_database, _stations, _ships, _clock) = (database, stations, ships, clock);
        _database.Table("alliance_truce (alliance int primary key, until text)");
    }

    /// <summary>The guns, as a fleet that is nowhere in space. Its owner is the alliance.</summary>
    public FleetInSpace Of(Alliance alliance)
    {
        var (id, level) = (FirstId + alliance.Id, LevelOf(alliance));
        if (_ships.In(id) is not [var guns, ..])
        {
            _ships.Add(Crew, id, Hull, 1, level);
        }
        else if (guns.Level != level)
        {
            _ships.Store(guns with { Level = level });
        }

        return new FleetInSpace
        {
            Id = id, Owner = alliance.Id.ToString(CultureInfo.InvariantCulture), Instance = alliance.Instance, Type = DeployedFleetType.Alliance, System = _stations.SystemOf(alliance.Id)?.Id ?? 0,
            Position = _stations.PositionOf(alliance.Id), State = DeployedFleetState.Docked,
        };
    }

    /// <summary>Five good ships beat one whose modules are all at their first level, fifteen hardly one that has everything.</summary>
    public int LevelOf(Alliance alliance) => Bare + (int)(_stations.Modules(alliance.Id).Sum(static module => module.Id == WatchRoom ? module.Level * 2 : module.Level) * ForAModule);

    public void Restore(Alliance alliance) => _ships.In(FirstId + alliance.Id).ForEach(gun => _ships.Store(gun with { Damage = 0, ShieldDamage = 0, Changed = _clock.Moment }));

    /// <summary>Forbids attacks on the station until then.</summary>
    public void Protect(Alliance alliance, DateTime until) => _database.Run($"insert or replace into alliance_truce (alliance, until) values ({alliance.Id}, {WireTime.Write(until)})");

    /// <summary>When its truce ends, or null.</summary>
    public DateTime? TruceOf(long alliance) =>
        _database.One($"select until from alliance_truce where alliance = {alliance}", row => row.GetString(0)) is { } until && WireTime.Read(until) is var end && end > _clock.Moment ? end : null;

    public bool IsProtected(long alliance) => TruceOf(alliance) != null;

    /// <summary>Ends the truce of an alliance that attacks others itself.</summary>
    public void Expose(long alliance) => _database.Run($"delete from alliance_truce where alliance = {alliance}");
}
