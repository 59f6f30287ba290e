/*
 * Gives a mining node's slots one surface for checking, creating, updating and announcing them.
 * The constructor retains neither argument, and Node, Address and MiningSlots read null.
 * ValidateSlot and TryCreateSlot answer false for every slot, so callers have to handle both null
 * and refusal.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>A mine with its slots, updated in place.</summary>
[NotBuilt]
public class MiningNodeData
{
    public MiningNodeData(MiningNode node, NodeAddress address)
    {
    }

    /// <summary>
    /// The empty accessors keep no handler, so subscribing holds no reference to the subscriber.
    /// </summary>
    public event Action OnNodesUpdatedEvent { add { } remove { } }

    public MiningNode Node => null;
    public NodeAddress Address => null;
    public List<MiningSlotData> MiningSlots => null;

    public static bool ValidateSlot(MiningSlot slot, bool verbose) => false;

    public bool TryCreateSlot(MiningSlot slot, out MiningSlotData slotData, bool verbose)
    {
        // Null accompanies the false result, so use slotData only after true.
        slotData = null;
        return false;
    }

    /// <summary>
    /// The ref parameters require both variables to be assigned beforehand, null being allowed, and
    /// they come back unchanged.
    /// </summary>
    public void UpdateNodeData(MiningNode node, ref List<MiningSlotData> outdatedSlots, ref List<MiningSlotData> newSlots)
    {
    }

    public void RefreshSlotsResources()
    {
    }

    public bool ContainsSlot(long slotID) => false;

    public void FireUpdatedEvent()
    {
    }
}
