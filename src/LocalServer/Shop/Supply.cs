using System;

namespace Orvex.LocalServer.Shop;

/// <summary>How much of an offer a player can have, and when.</summary>
/// <param name="Left">-1 for any number.</param>
/// <param name="From">When the player can have it again; null for now.</param>
/// <param name="Until">When it goes; null for never.</param>
internal readonly record struct Supply(int Left, DateTime? From, DateTime? Until);
