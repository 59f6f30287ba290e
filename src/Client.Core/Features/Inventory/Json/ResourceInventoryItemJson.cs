namespace Vantro.OrvexServer.Models;

public partial class ResourceInventoryItemJson
{
    public const string type = "RESOURCE";

    internal ResourceItemParams? _params;

    public override InventoryItemParamsJson? ItemParams => _params;

    /// <summary>Resources add their amounts; the count stays.</summary>
    public override void Add(InventoryItemJson other)
    {
        if (_params != null && other is ResourceInventoryItemJson { _params: { } added })
            _params.Amount += added.Amount;
    }
}
