using System;

namespace Orvex.LocalServer.Accounts;

/// <summary>What was found out about a password before the transaction opened.</summary>
/// <param name="Hash">The one that it was compared with, or its own, to be stored. Null when nobody bears the name.</param>
/// <param name="IsRight">It opens what has this hash.</param>
/// <param name="Wait">How long nobody may try again. Then it wasn't looked at.</param>
internal sealed record Proof(string? Hash, bool IsRight, TimeSpan Wait = default);
