using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

public partial class InventoryItem
{
    /// <summary>A rare find that completes what it belongs to.</summary>
    [NotBuilt] public bool Jackpot => false;
}
