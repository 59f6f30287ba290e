using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

[NotBuilt]
public class InventoryBaseWidget : Widget<InventoryItem>;
