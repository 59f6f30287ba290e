using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Consumables;

/// <summary>A place for something that boosts.</summary>
[NotBuilt]
public class ConsumableSlotWidgetContext
{
    public SlotSpec SlotSpec => null;
    public EntityType EntityType => default;
}
