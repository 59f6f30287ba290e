namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static InventoryManager InventoryManager { get => Late.Of(field); private set; }
}
