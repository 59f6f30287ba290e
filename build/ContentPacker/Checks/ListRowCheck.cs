using Vantro.Engine;

namespace Orvex.ContentPacker.Checks;

/// <summary>What a list shows needs a component that takes the row's data, and what it copies must not stand among the copies.</summary>
internal sealed class ListRowCheck() : ComponentCheck("DynamicListContainer")
{
    protected override string? FaultOf(Component list) => Field<SceneObject>(list, "m_template") is not { } row ? null
        : !Has(row, "IDataContextReceiver") ? "copies a row without an IDataContextReceiver."
        : row.Transform.Parent is not null && row.Transform.Parent == list.Transform ? "copies a row that stands inside of the list." : null;
}
