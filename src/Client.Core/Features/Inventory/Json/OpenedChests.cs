using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class OpenedChests
{
    /// <summary>What each chest gave.</summary>
    public Dictionary<long, List<InventoryItem>> Items { get; } = new Dictionary<long, List<InventoryItem>>();
}
