using System;
using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Files;

/// <summary>The players' cloud saves.</summary>
internal sealed class CloudFiles : INewPlayer
{
    private readonly Database _database;

    public CloudFiles(Database database)
    {
        _database = database;
        _database.Table("cloud_file (player text, name text, data blob, primary key (player, name))");
    }

    /// <summary>The files that a client keeps: one it needs before it can start, one for the rest.</summary>
    public static IReadOnlyList<string> Names { get; } = ["startup", "normal"];

    // A client that finds no file at all saves nothing for the whole session; an empty one is a file without sections.
    public void Welcome(Player player)
    {
        foreach (var name in Names)
        {
            _database.Run($"insert or ignore into cloud_file (player, name, data) values ({player.Id}, {name}, {Array.Empty<byte>()})");
        }
    }

    public byte[]? Read(string player, string name) =>
        _database.One($"select data from cloud_file where player = {player} and name = {name}", row => (byte[])row[0]);

    public void Write(string player, string name, byte[] data) =>
        _database.Run($"insert or replace into cloud_file (player, name, data) values ({player}, {name}, {data})");

    public void Delete(string player, string name) => _database.Run($"delete from cloud_file where player = {player} and name = {name}");
}
