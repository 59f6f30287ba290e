namespace Vantro.Orvex.HUD;

/// <summary>The key that does what a button does. All of them show while the player asks for it.</summary>
public class ShortcutKeybindHint : Behaviour
{
    /// <summary>The shortcut's name, as ShortcutsManager.master.xml has it. Empty where the button's owner chooses it.</summary>
    [Stored] string _shortcut = "";
    [Stored] SceneObject _cap;
    [Stored] TextLocalizer _keyTextLocalizer;

    InputAction? _action;

    static ShortcutsManager Shortcuts => ShortcutsManager.Instance;

    protected override void OnEnabled()
    {
        Hear(ref Shortcuts.KeybindShowVisibilityChanged, UpdateVisibility);
        if (_shortcut.Length > 0)
            _action = Shortcuts.Find(_shortcut);
        UpdateVisibility(Shortcuts.ShowKeybindings);
    }

    public void SetInputAction(InputAction? action)
    {
        _action = action;
        UpdateVisibility(Shortcuts.ShowKeybindings);
    }

    void UpdateVisibility(bool visible)
    {
        var key = visible && _action is { Bindings: [{ EffectivePath.Length: > 0 } first, ..] } ? first : null;
        _cap.SetActive(key != null);
        if (key != null)
            _keyTextLocalizer.SetContext(Shortcuts.ShortcutsLocale.GetLocaleTextContextForBinding(key));
    }
}
