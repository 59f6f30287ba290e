/*
 * Asks for a new account with each request, sending only the language in the form, and leaves the
 * rest to Nuisance.
 */
using System.Collections.Generic;
using System.Net.Http;

namespace Orvex.Benchmarks.Goals;

/// <summary>Somebody makes up one player after the other.</summary>
public sealed class CrowdOfStrangers : Nuisance
{
    protected override string Name => $"{Connections} make up players";

    protected override HttpRequestMessage Ask() => Post("/accounts/v1/accounts/create_account/android", new FormUrlEncodedContent(new Dictionary<string, string> { ["language"] = "en" }));
}
