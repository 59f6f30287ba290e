using System;
using System.Text.Json;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Control;

/// <summary>Makes a new player to order, whom somebody can then sign in as.</summary>
internal sealed class Newcomer(PlayerMaker maker, AccountBook accounts, Worlds worlds) : Command
{
    private const string Domain = "players.example";

    public override string Usage => "newcomer WORLD TEMPLATE|like NAME - makes a player as the file of a template says, or as far as another one is, and prints the address and password";

    public override string Run(ReadOnlySpan<string> words)
    {
        var template = words[1] == "like" ? maker.TemplateOf(Find(string.Join(' ', words[2..]!))) : Read(string.Join(' ', words[1..]!));
        var (master, email, password) = (accounts.NewId(), $"{Secret.NewId()[..8]}@{Domain}", Secret.New());
        accounts.AddSignIn(master, Credentials.EmailSource, email, Secret.Hash(password, random: true));
        maker.Shape(accounts.NewPlayer(master, worlds.Chosen(words[0]), "", ""), template);
        return $"{email} {password}";
    }

    private Player Find(string name) => accounts.All().Find(player => player.Id == name || player.Name == name) ?? throw new FormatException();

    private static PlayerTemplate Read(string json)
    {
        try
        {
            return PlayerTemplate.Read(json);
        }
        catch (JsonException exception)
        {
            throw new FormatException(exception.Message);
        }
    }
}
