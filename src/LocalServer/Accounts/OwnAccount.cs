using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Accounts;

/// <summary>The account with which the game of this data folder signed in last. The folder can lose what opens it; then that game, and no guest's, gets a new key.</summary>
internal sealed class OwnAccount
{
    private readonly Database _database;
    private readonly AccountBook _accounts;
    private readonly ServerAddress _address;

    public OwnAccount(Database database, AccountBook accounts, ServerAddress address)
    {
        (_database, _accounts, _address) = (database, accounts, address);
        _database.Table("own_account (only_one int primary key, master text)");
    }

    /// <summary>Null when that game has none.</summary>
    public Player? Find() => _database.One($"select master from own_account", row => _accounts.PlayersOf(row.GetString(0))[0]);

    public void HasSignedIn(Call call, string master)
    {
        if (Platform.HasKey(call, _address.OwnKey))
        {
            _database.Run($"insert or replace into own_account (only_one, master) values (1, {master})");
        }
    }
}
