/*
 * Keeps each owner's lists of players as rows of one table, where the key of owner, list and
 * member lets a member stand in a list once. The constructor declares that table before any method
 * can query it.
 */
using System.Collections.Generic;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Chat;

/// <summary>Lists of players that a player keeps, such as the muted ones.</summary>
internal sealed class PrivateGroups
{
    /// <summary>In all lists of a player.</summary>
    private const int MostMembers = 1000;

    private readonly Database _database;

    public PrivateGroups(Database database)
    {
        _database = database;
        _database.Table("group_member (owner text, list text, member text, primary key (owner, list, member)) without rowid");
    }

    public List<string> Members(string owner, string list) =>
        _database.All($"select member from group_member where owner = {owner} and list = {list}", row => row.GetString(0));

    public void Add(string owner, string list, string member)
    {
        // The count runs over all lists of the owner and not just the one named: 600 muted and 400
        // in another list make 1000, and the next Add is refused whatever list it names.
        if (_database.One($"select count(*) from group_member where owner = {owner}", static row => row.GetInt32(0)) >= MostMembers)
        {
            throw Refusal.Malformed("Nobody keeps lists of so many.");
        }

        // A member who is in the list already is passed over without an error.
        _database.Run($"insert or ignore into group_member (owner, list, member) values ({owner}, {list}, {member})");
    }

    public void Remove(string owner, string list, string member) =>
        _database.Run($"delete from group_member where owner = {owner} and list = {list} and member = {member}");
}
