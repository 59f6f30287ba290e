using System;
using System.Collections.Generic;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Missions;

/// <summary>A mission that a player has accepted.</summary>
/// <param name="Step">The present one; the last one when all are done.</param>
/// <param name="Counter">How much of it is done, where that is counted as it happens.</param>
/// <param name="History">The steps that are done, in their order.</param>
/// <param name="IsPaid">Whether the reward is taken, which ends the mission.</param>
/// <param name="Fleet">The one that has heard of it and taken it on; -1 when it wasn't offered to a fleet.</param>
internal sealed record Errand(long Mission, long Step, long Counter, IReadOnlyList<long> History, MissionState State, DateTime Began, bool IsPaid = false, long Fleet = -1);
