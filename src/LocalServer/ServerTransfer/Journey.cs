using System;

namespace Orvex.LocalServer.ServerTransfer;

internal enum JourneyState
{
    UnderWay, Arrived, Failed
}

/// <summary>A player's way to another server.</summary>
/// <param name="To">The server where the player will be.</param>
/// <param name="Home">The server where the player will belong.</param>
/// <param name="Resource">What the way costs; taken on arrival.</param>
/// <param name="Why">The code of <see cref="MoveRefused"/> for a player who couldn't arrive, or won't; else 0.</param>
internal sealed record Journey(string Player, int To, int Home, long Resource, long Amount, DateTime Begun, JourneyState State, int Why);
