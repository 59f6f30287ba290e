using System.Collections.Generic;

namespace Vantro.Client.Utils;

/// <summary>Lists all renderers below its object for others, while it is enabled.</summary>
public class AddChildrenToRendererSet : Behaviour
{
    [Stored] RendererRuntimeSet _set;

    protected override void OnEnabled() => Collect();

    protected override void OnDisabled() => _set.Clear();

    protected virtual void Collect() => Add(GetComponentsInChildren<Renderer>());

    protected void Add(IEnumerable<Renderer> renderers)
    {
        foreach (var renderer in renderers)
            _set.Add(renderer);
    }
}
