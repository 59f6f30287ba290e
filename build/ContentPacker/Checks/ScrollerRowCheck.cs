using Vantro.Engine;

namespace Orvex.ContentPacker.Checks;

/// <summary>Long lists copy their rows into the content that they scroll, so that the row to copy stands outside of it.</summary>
internal sealed class ScrollerRowCheck() : ComponentCheck("SmartScrollerBase")
{
    protected override string? FaultOf(Component list) => Field<RectTransform>(list, "_prefab") is not { } row ? null
        : !Has(row.SceneObject, "IDataContextReceiver") ? "copies a row without an IDataContextReceiver."
        : row.Parent is not null && row.Parent == Field<RectTransform>(list, "_content") ? "copies a row that stands inside of its content." : null;
}
