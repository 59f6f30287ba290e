using Vantro.Client.Core;

namespace Vantro.Orvex.Consumables;

[NotBuilt]
public class ConsumableCategoryConfig
{
    public int SortOrder => 0;
}
