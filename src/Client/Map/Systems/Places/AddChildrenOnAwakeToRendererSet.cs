#nullable disable
using Vantro.Client.Core.Collections;
using Vantro.Engine;

namespace Vantro.Client.Core.Systems;

/// <summary>Puts all that is drawn of an object into a layer of the background.</summary>
public class AddChildrenOnAwakeToRendererSet : Behaviour
{
    [Stored] RendererRuntimeSet _set;

    protected override void OnStarted() => _set.AddRenderers([.. GetComponentsInChildren<Renderer>()]);

    protected override void OnDestroyed() => _set.Clear();
}
