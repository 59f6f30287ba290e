namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static ShipConstructionManager ShipConstructionManager { get => Late.Of(field); private set; }
}
