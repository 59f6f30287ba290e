using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Sinks;

/// <summary>Remembers which players let others have their data. Nobody does who hasn't said so.</summary>
internal sealed class SharedData
{
    private readonly Database _database;

    public SharedData(Database database)
    {
        _database = database;
        _database.Table("shared_data (player text primary key, granted int) without rowid");
    }

    public bool IsGranted(string player) => _database.One($"select granted from shared_data where player = {player}", row => row.GetBoolean(0));

    public void Set(string player, bool granted) => _database.Run($"insert or replace into shared_data (player, granted) values ({player}, {granted})");
}
