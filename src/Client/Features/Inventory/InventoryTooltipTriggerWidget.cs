using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>Explains an item when the player clicks it.</summary>
[NotBuilt]
public class InventoryTooltipTriggerWidget : Widget<InventoryItem>;
