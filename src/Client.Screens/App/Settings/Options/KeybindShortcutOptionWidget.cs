/*
 * Spreads the bindings of one action over a fixed set of item widgets and gives each its own
 * context.
 */
namespace Vantro.Orvex.GameSettings;

public class KeybindShortcutOptionWidget : OptionWidget<KeybindShortcutOptionContext>
{
    static readonly int RowIndexHash = NameHash.Of("RowIndex");

    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Rows take turns in this many looks.</summary>
    [Stored] int _animationRowsCount = 1;
    [Stored] KeybindShortcutOptionItemWidget[] _keybindItems = [];

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        // With 2 looks, rows 0, 1 and 2 get 0, 1 and 0. The count must not be 0, or the remainder
        // throws.
        _animator.SetIntegerSafe(RowIndexHash, Context.RowIndex % _animationRowsCount);
        // With 3 items and 2 indices, the third item gets a disabled context and hides itself.
        for (var i = 0; i < _keybindItems.Length; i++)
            _keybindItems[i].BindDataContext(DataProvider, i < Context.BindingIndices.Count
                ? new KeybindShortcutOptionItemContext
                {
                    Enabled = true, InputAction = Context.InputAction, BindingIndex = Context.BindingIndices[i], IsOverridable = Context.IsOverridable
                }
                : new KeybindShortcutOptionItemContext());
    }

    protected override void OnAboutToReleaseContext()
    {
        // Releasing the items ends their key subscriptions.
        foreach (var item in _keybindItems)
            item.ReleaseDataContext();
    }
}
