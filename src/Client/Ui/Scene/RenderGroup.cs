/*
 * Collects the renderers below an object once, on creation, and switches them together through
 * PanelEnabled. Renderers added later aren't reached.
 */
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Shows or hides all that is drawn below an object. Hidden at first.</summary>
public class RenderGroup : Behaviour
{
    List<Renderer>? _renderers;
    bool _enabled;

    public bool PanelEnabled
    {
        get => _enabled;
        set
        {
            // Before creation and after destruction there is no list, and a value set then is
            // dropped, not remembered.
            if (_renderers == null)
                return;

            _enabled = value;
            foreach (var renderer in _renderers)
                renderer.Enabled = value;
        }
    }

    protected override void OnCreated()
    {
        _renderers = GetComponentsInChildren<Renderer>(includeInactive: true);
        PanelEnabled = false;
    }

    protected override void OnDestroyed() => _renderers = null;
}
