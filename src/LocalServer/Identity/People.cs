/*
 * Keeps people in a table whose key is the normalized address. Find, HashOf and Add all pass the
 * address through Normal, so case and surrounding spaces make no difference. Passwords are only
 * measured here: what is stored is the hash that the caller brings.
 */
using System.Net.Mail;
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

    /// <summary>Null when nobody has this address.</summary>
    public Person? Find(string email) => _database.One($"select email, name from person where email = {Normal(email)}", row => new Person(row.GetString(0), row.GetString(1)));

    /// <summary>The hash of the password that belongs to an address.</summary>
    public string? HashOf(string email) => _database.One($"select secret from person where email = {Normal(email)}", row => row.GetString(0));

    public static bool IsEmail(string email) => email.Length <= LongestEmail && MailAddress.TryCreate(email, out var address) && address.Address == email.Trim();

    public static bool IsPassword(string password) => password.Length is >= ShortestPassword and <= LongestPassword;

    public Person Add(string email, string hash)
    {
        var person = new Person(Normal(email), email.Trim().Split('@')[0]);
        _database.Run($"insert into person (email, name, secret) values ({person.Email}, {person.Name}, {hash})");
        return person;
    }

    /// <summary>As it is stored, however it is typed.</summary>
    public static string Normal(string email) => email.Trim().ToLowerInvariant();
}
