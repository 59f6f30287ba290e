using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.ServerClash;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Starbase;

/// <summary>Which stations nobody may attack, and until when. A shield that is over needs no farewell: every client counts down alone.</summary>
internal sealed class PeaceShields
{
    private readonly Components _components;
    private readonly Database _database;
    private readonly ServerClock _clock;

    public PeaceShields(Components components, Database database, ServerClock clock)
    {
        (_components, _database, _clock) = (components, database, clock);
        _database.Table("peace_shield (player text primary key, resource int, since text, until text) without rowid");
    }

    /// <summary>Null for a station that has none now, or one that doesn't count while servers clash.</summary>
    public PeaceShield? Of(string player) => _database
        .All($"select resource, since, until from peace_shield where player = {player}", row => new PeaceShield(row.GetInt64(0), WireTime.Read(row.GetString(1)), WireTime.Read(row.GetString(2))))
        .Find(shield => shield.Until > _clock.Moment && !_components.Get<Clashes>().Suspends(player));

    public void Raise(Player player, PeaceShield shield) => _database.Run($"""
        insert or replace into peace_shield (player, resource, since, until) values ({player.Id}, {shield.Resource}, {WireTime.Write(shield.Since)}, {WireTime.Write(shield.Until)})
        """);

    public void Drop(Player player) => _database.Run($"delete from peace_shield where player = {player.Id}");
}
