namespace Vantro.Client.UI;

/// <summary>An effect of the user interface that may have to wait while others are shown.</summary>
public class UIVfxController : Behaviour
{
    [Stored] Vantro.Engine.Ui.Graphic _graphic;
    [Stored] UIVfxControllerRuntimeSet _set;

    /// <summary>Higher ones come first.</summary>
    [Stored] public int Priority;

    public void EnableVfx() => Show(true);

    public void DisableVfx() => Show(false);

    protected override void OnEnabled() => _set.Add(this);

    protected override void OnDisabled() => _set.Remove(this);

    void Show(bool shown) => _graphic.Enabled = shown;
}
