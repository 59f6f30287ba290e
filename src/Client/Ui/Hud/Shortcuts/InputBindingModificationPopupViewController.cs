namespace Vantro.Orvex.HUD;

/// <summary>
/// Waits for the key that the player wants, and goes on waiting for a better one until it is confirmed. The key may be taken from another shortcut, but
/// not from one that keeps its own.
/// </summary>
public class InputBindingModificationPopupViewController : ViewController<InputBindingModificationPopupContext>
{
    static readonly int HasKeyAssignedHash = NameHash.Of("HasKeyAssigned");
    static readonly int KeybindStateHash = NameHash.Of("KeybindState");

    /// <summary>Keys that mean nothing by themselves, the one that closes the popup, and the button that all others are clicked with.</summary>
    static readonly string[] Excluded =
    [
        "<Keyboard>/leftShift", "<Keyboard>/rightShift", "<Keyboard>/leftCtrl", "<Keyboard>/rightCtrl", "<Keyboard>/leftAlt", "<Keyboard>/rightAlt", "<Keyboard>/leftMeta",
        "<Keyboard>/rightMeta", "<Keyboard>/printScreen", "<Keyboard>/escape", "<Mouse>/leftButton"
    ];

    enum KeybindState
    {
        Listening, Free, Taken, Fixed
    }

    [Stored] Animator _animator;
    [Stored] TextLocalizer _actionText;
    [Stored] TextLocalizer _oldKeybindText;
    [Stored] TextLocalizer _newKeybindText;

    [Stored] TextLocalizer _reassignKeyText;
    [Stored] GenericButtonWidget _confirmButton;
    [Stored] GenericButtonWidget _cancelButton;

    readonly InputBinding _rebindInputBinding = new();
    KeyCapture? _rebindOperation;
    InputAction? _overridingInputAction;
    int _overridingInputBindingIndex = -1;

    static ShortcutsManager Shortcuts => ShortcutsManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        OnClick(_confirmButton, OnConfirm);
        OnClick(_cancelButton, OnCancel);
        _actionText.SetContext(Shortcuts.ShortcutsLocale.GetLocaleTextContextForAction(m_context.InputAction, m_context.BindingIndex));
        _newKeybindText.OverrideLocalizedText("");
        Show(KeybindState.Listening);
        StartRebindOperation();
    }

    protected override void OnAboutToReleaseCanvasContext() => CleanUpRebindOperation();

    protected override void AboutToShow()
    {
        Hear(ref SectionManager.Leaving, CloseWithSection);
        var hasKey = m_context?.InputBinding.EffectivePath.Length > 0;
        if (m_context != null)
            _oldKeybindText.SetContext(Shortcuts.ShortcutsLocale.GetLocaleTextContextForBinding(m_context.InputBinding));
        _animator.SetBoolSafe(HasKeyAssignedHash, hasKey);
        SetNavigation(false);
    }

    protected override void AboutToHide()
    {
        SetNavigation(true);
        CleanUpRebindOperation();
    }

    /// <summary>Arrows and Enter are keys like any other meanwhile.</summary>
    static void SetNavigation(bool enabled)
    {
        if (EventSystem.Current != null)
            EventSystem.Current.SendNavigation = enabled;
    }

    void StartRebindOperation()
    {
        CleanUpRebindOperation();
        _rebindOperation = new KeyCapture().Exclude(Excluded);
        _rebindOperation.Completed += OnNewKeyBound;
        _rebindOperation.Start();
    }

    void CleanUpRebindOperation()
    {
        _rebindOperation?.Dispose();
        _rebindOperation = null;
    }

    void OnNewKeyBound(string path)
    {
        _rebindInputBinding.OverridePath = path;
        var name = Shortcuts.ShortcutsLocale.GetLocaleTextContextForBinding(_rebindInputBinding);
        _newKeybindText.ClearTextOverride();
        _newKeybindText.SetContext(name);

        var isTaken = Shortcuts.TryGetKeybinding(_rebindInputBinding, m_context.InputAction, out _overridingInputAction, out _overridingInputBindingIndex, out var isOverridable);
        Show(!isTaken ? KeybindState.Free : isOverridable ? KeybindState.Taken : KeybindState.Fixed);
        if (isTaken)
        {
            _reassignKeyText.SetContext(new LocaleTextContext(isOverridable ? "key_taken_warning" : "key_taken_error", ShortcutsLocaleSettings.KeybindingsCategory)
            {
                TextParameters = [name, Shortcuts.ShortcutsLocale.GetLocaleTextContextForAction(_overridingInputAction!, _overridingInputBindingIndex)], ForceLocalizeParams = true
            });
        }

        StartRebindOperation();
    }

    void Show(KeybindState state)
    {
        _animator.SetIntegerSafe(KeybindStateHash, (int)state);
        _confirmButton.OverrideInteractable(state is KeybindState.Free or KeybindState.Taken);
        _confirmButton.SemaphoreButtonListener.Interactable = state is KeybindState.Free or KeybindState.Taken;
    }

    void OnConfirm()
    {
        Shortcuts.ApplyBindingOverride(m_context.InputAction, m_context.BindingIndex, _rebindInputBinding.EffectivePath);
        if (_overridingInputAction != null && _overridingInputBindingIndex >= 0)
            Shortcuts.ApplyBindingOverride(_overridingInputAction, _overridingInputBindingIndex, "");
        canvasController.Hide();
    }

    void OnCancel() => canvasController.Hide();
}
