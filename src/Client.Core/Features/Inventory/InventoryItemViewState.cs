namespace Vantro.OrvexServer.Models;

/// <summary>Which of the player's own counts a progress tells of.</summary>
public enum InventoryItemViewState
{
    Instance, Owned, BaseWithoutInstance, OwnedShards, CurrentInstanceShard
}
