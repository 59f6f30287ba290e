namespace Vantro.OrvexServer.Models;

public partial class InventoryItem
{
    ChestItemParamsJson _params;

    /// <summary>The id of a chest that came as JSON; -1 for any other item.</summary>
    public long ParamsID => _params?.Id ?? -1;

    public int JsonCount
    {
        set => count_ = value;
    }

    public ChestItemParamsJson JsonParams
    {
        set => _params = value;
    }

    /// <summary>Set without telling listeners: the item is only being made.</summary>
    public InventoryItemType JsonType
    {
        set => type_ = value;
    }
}
