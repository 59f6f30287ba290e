using System.Linq;
using Vantro.Engine;

namespace Orvex.ContentPacker.Checks;

/// <summary>Lists whose rows are all there from the start give each its data, too.</summary>
internal sealed class ListEntryCheck() : ComponentCheck("StaticListContainer")
{
    protected override string? FaultOf(Component list) => Field<SceneObject?[]>(list, "m_entries")?.FirstOrDefault(entry => entry != null && !Has(entry!, "IDataContextReceiver")) is { } entry
        ? $"has the entry '{entry.Name}' without an IDataContextReceiver." : null;
}
