using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Profiles;

/// <summary>What players have done so far, counted for their pages.</summary>
internal sealed class Deeds
{
    public const string BattlesWon = "battles_won";
    public const string BattlesLost = "battles_lost";
    public const string HostilesBeaten = "hostiles_beaten";
    public const string FreightHome = "freight_home";

    private readonly Database _database;

    public Deeds(Database database)
    {
        _database = database;
        _database.Table("deed (player text, name text, amount int, primary key (player, name)) without rowid");
    }

    public void Count(string player, string deed, long amount = 1) =>
        _database.Run($"insert into deed (player, name, amount) values ({player}, {deed}, {amount}) on conflict do update set amount = amount + {amount}");

    /// <summary>0 for what he never did.</summary>
    public long Of(string player, string deed) => _database.One($"select amount from deed where player = {player} and name = {deed}", row => row.GetInt64(0));
}
