using Vantro.Client.Core.Collections;
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>An effect of the user interface that may have to wait while others are shown.</summary>
public class UIVfxController : Behaviour
{
    [Stored(Optional = true)] Vantro.Engine.Ui.Graphic? _graphic;
    [Stored(Optional = true)] UIVfxControllerRuntimeSet? _set;

    /// <summary>Higher ones come first.</summary>
    [Stored] public int Priority;

    public void EnableVfx() => Show(true);

    public void DisableVfx() => Show(false);

    protected override void OnEnabled()
    {
        if (_graphic != null && _set != null)
            _set.Add(this);
    }

    protected override void OnDisabled()
    {
        if (_set != null)
            _set.Remove(this);
    }

    void Show(bool shown)
    {
        if (_graphic != null)
            _graphic.Enabled = shown;
    }
}
