/*
 * Makes an account and then has each request log in to it with another password than the one it
 * was made with.
 */
using System.Collections.Generic;
using System.Net.Http;
using System.Threading.Tasks;

namespace Orvex.Benchmarks.Goals;

/// <summary>Somebody knows an address and tries one password after the other.</summary>
public sealed class GuessedPasswords : Nuisance
{
    protected override string Name => $"{Connections} guess a password";

    protected override Task Prepare() => Send(Post("/accounts/v1/accounts/create_account/android", Typed("correct horse")));

    protected override HttpRequestMessage Ask() => Post("/accounts/v1/accounts/login/android", Typed("wrong horse"));

    /// <summary>
    /// Both requests share the one email, so a login meets an account that exists and only its
    /// password is wrong.
    /// </summary>
    static FormUrlEncodedContent Typed(string password) => new(new Dictionary<string, string> { ["email"] = "lark@players.example", ["password"] = password });
}
