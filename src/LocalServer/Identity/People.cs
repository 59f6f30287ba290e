using System;
using System.Net.Mail;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Identity;

/// <summary>The publisher's people and their passwords.</summary>
internal sealed class People
{
    public const int ShortestPassword = 8;

    private const int LongestPassword = 200;
    private const int LongestEmail = 254;

    private readonly Database _database;

    public People(Database database)
    {
        _database = database;
        _database.Table("person (email text primary key, name text, secret text)");
    }

    /// <summary>Null when address and password don't belong together.</summary>
    public Person? Find(string email, string password)
    {
        var known = _database.One($"select name, secret from person where email = {Normal(email)}", row => (Name: row.GetString(0), Secret: row.GetString(1)));
        return known.Secret != null && password.Length <= LongestPassword && Secret.Matches(password, known.Secret) ? new Person(Normal(email), known.Name) : null;
    }

    public bool Knows(string email) => _database.One($"select email from person where email = {Normal(email)}", row => row.GetString(0)) != null;

    public static bool IsEmail(string email) => email.Length <= LongestEmail && MailAddress.TryCreate(email, out var address) && address.Address == email.Trim();

    public static bool IsPassword(string password) => password.Length is >= ShortestPassword and <= LongestPassword;

    public Person Add(string email, string password)
    {
        var person = new Person(Normal(email), email.Trim().Split('@')[0]);
        _database.Run($"insert into person (email, name, secret) values ({person.Email}, {person.Name}, {Secret.Hash(password, random: false)})");
        return person;
    }

    private static string Normal(string email) => email.Trim().ToLowerInvariant();
}
