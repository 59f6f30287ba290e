using System;

namespace Orvex.LocalServer.Shop;

/// <summary>How much of an offer a player can have, and when.</summary>
/// <param name="Left">-1 for as much as he likes.</param>
/// <param name="From">When he can have it again; null for now.</param>
/// <param name="Until">When it goes; null for never.</param>
internal readonly record struct Supply(int Left, DateTime? From, DateTime? Until);
