using System;
using System.Collections.Generic;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.AwayTeams;

/// <summary>Something that officers can be sent out for without a ship, as content/server/away_tasks.xml tells it.</summary>
/// <param name="Id">Also the number of its texts.</param>
/// <param name="Picture">The number of the sign "away_task_N".</param>
/// <param name="Stat">What the team needs most.</param>
/// <param name="Need">With so much of it, from all together, the team can't fail.</param>
/// <param name="Level">The player's level from which on it is offered.</param>
/// <param name="Traits">Those with which it may go especially well, and up to which level each counts.</param>
/// <param name="Extras">What it brings besides when it goes especially well.</param>
internal sealed record TaskPlan(
    long Id, int Picture, Rarity Rarity, OfficerCoreStatType Stat, int Seats, TimeSpan Time, int Need, int Level, IReadOnlyList<TraitWithMaxLevelSpec> Traits,
    IReadOnlyList<Find> Rewards, IReadOnlyList<Find> Extras)
{
    /// <summary>The officer who has to lead; 0 for anybody.</summary>
    public long Leader { get; init; }

    /// <summary>What it takes to set out; null for nothing.</summary>
    public Resource? Price { get; init; }
}
