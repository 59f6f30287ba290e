/*
 * Adds a constructor that builds a mine's record straight from its slots.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class MiningNode
{
    public MiningNode(List<MiningSlot> miningSlots) => MiningSlots = miningSlots;
}
