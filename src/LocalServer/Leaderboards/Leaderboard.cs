namespace Orvex.LocalServer.Leaderboards;

/// <summary>A list of who is best at something.</summary>
/// <param name="Key">Names it everywhere: its texts, too.</param>
/// <param name="Group">Decides about its place and its icon.</param>
/// <param name="Deed">What it counts.</param>
/// <param name="IsAlways">Not only what was done this month.</param>
/// <param name="IsForAlliances">What all members have done counts together.</param>
internal sealed record Leaderboard(string Key, string Group, string Deed, bool IsAlways, bool IsForAlliances);
