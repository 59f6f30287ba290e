/*
 * Shows one binding of an action and follows its changes. Binding the context draws the key and,
 * for an enabled place, wires the click and subscribes to ShortcutsManager, whose notice makes
 * OnKeyChanged redraw. A click on an overridable key opens the popup for a new one.
 */
namespace Vantro.Orvex.GameSettings;

/// <summary>Shows one key of an action. The player may choose another where that is allowed.</summary>
public class KeybindShortcutOptionItemWidget : Widget<KeybindShortcutOptionItemContext>
{
    static readonly int IsOverridableHash = NameHash.Of("IsOverridable");
    static readonly int AnimatorUpdateTriggerHash = NameHash.Of("UpdatedTrigger");

    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Shows a key that the player can't change.</summary>
    [Stored] TextLocalizer _text;
    [Stored] GenericButtonWidget _button;
    [Stored] TextLocalizer _buttonText;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;

    static ShortcutsManager Shortcuts => ShortcutsManager.Instance;

    protected override void OnDidBindContext()
    {
        ShowKey();
        // An empty place has no InputAction. ShowKey has hidden it, and nothing is subscribed, so
        // the release skips it too.
        if (!Context.Enabled)
            return;

        OnClick(_button, AskForKey);
        _animator.SetBoolSafe(IsOverridableHash, Context.IsOverridable);
        if (_tooltip != null)
            _tooltip.IsInteractable = !Context.IsOverridable;
        Shortcuts.SubscribeToBindingOverrideChange(Context.InputAction, Context.BindingIndex, OnKeyChanged);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (Context.Enabled)
            Shortcuts.UnsubscribeToBindingOverrideChange(Context.InputAction, Context.BindingIndex, OnKeyChanged);
    }

    void ShowKey()
    {
        SceneObject.SetActive(Context.Enabled);
        // A changeable key is written on the button, a fixed one in the plain text.
        var label = Context.IsOverridable ? _buttonText : _text;
        if (Context.Enabled && label != null)
            label.SetContext(Shortcuts.ShortcutsLocale.GetLocaleTextContextForBinding(Context.InputAction.Bindings[Context.BindingIndex]));
    }

    void OnKeyChanged()
    {
        _animator.SetTriggerSafe(AnimatorUpdateTriggerHash);
        ShowKey();
    }

    void AskForKey()
    {
        // The click is wired for fixed keys too, so whether the key may change is decided here.
        if (Context is { Enabled: true, IsOverridable: true, InputAction: not null })
            Shortcuts.ShowBindingModificationPopup(Context.InputAction, Context.BindingIndex);
    }
}
