namespace Vantro.Client.UI;

/// <summary>
/// The way back out of a screen, by its button or the back key. What the player has opened over it goes first, and a feature may refuse it. Only the dialog in front answers;
/// without one, every screen that is shown.
/// </summary>
public class BackButtonViewController : ViewController<IBackButtonContext>
{
    public enum BackBehaviour
    {
        HideCanvas, TriggerPreviousSection, None
    }

    /// <summary>False keeps the screen open.</summary>
    public delegate bool BackButtonClickDelegate();

    /// <summary>What the latest press has closed, and in which frame.</summary>
    static (CanvasController? Screen, int Frame) s_closed;

    [Stored(Optional = true)] Button? _backButton;
    [Stored(Optional = true)] GenericButtonWidget? _genericButton;
    [Stored] BackBehaviour _backBehaviour;

    /// <summary>Asked at the press: false keeps the screen open. Of several answers the last one counts.</summary>
    public News<BackButtonClickDelegate> OnBackButtonClicked;

    public GenericButtonWidget? BackButton => _genericButton;

    bool CanBePressed =>
        _backBehaviour == BackBehaviour.None || _backButton != null && _backButton.Interactable
        || _genericButton != null && _genericButton.SemaphoreButtonListener.Button.Interactable;

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape) && (!TutorialManager.IsBlockingInput || _backButton != null && TutorialManager.IsShown(_backButton.SceneObject)) && CanBePressed)
            BackButtonClick();
    }

    public void OverrideBackBehaviour(BackBehaviour backBehaviour) => _backBehaviour = backBehaviour;

    protected override void AboutToShow()
    {
        OnClick(_backButton, BackButtonClick);
        if (_genericButton != null)
        {
            if (CanvasContext?.ButtonContext is { } buttonContext)
                _genericButton.BindDataContext(null, buttonContext);
            OnClick(_genericButton, BackButtonClick);
            _genericButton.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)GameEvents.UI_BUTTON_BACK_BACK_BUTTON_DISABLED);
        }

        Hear(ref ScreenManager.BackButtonToggledEvent, OnBackButtonToggled);
        OnBackButtonToggled(ScreenManager.Instance.BackButtonEnabled);
    }

    void BackButtonClick()
    {
        if (ScreenManager.IsBlocked || !HasFocus() || canvasController.VisibilityState != VisibilityState.Visible)
            return;
        if (ScreenManager.CloseLast(canvasController))
            return;

        var mayGo = true;
        foreach (var asked in OnBackButtonClicked.Present)
            mayGo = asked();
        if (!mayGo)
            return;

        if (_backBehaviour == BackBehaviour.TriggerPreviousSection)
            SectionManager.GoBack();
        else if (_backBehaviour == BackBehaviour.HideCanvas)
        {
            s_closed = (canvasController, Clock.Frame);
            canvasController.Hide();
        }

        CanvasContext?.OnBackButtonClicked?.Raise();
    }

    bool HasFocus()
    {
        var top = ScreenManager.GetTopCanvas(UIPriority.Dialog, true);
        if (top == null)
            top = ScreenManager.GetTopCanvas(UIPriority.Error, true);
        // The press that closes an explanation may also be meant for this button; the key that closes a dialog isn't meant for the page below it.
        return top == null || top == canvasController || top.TargetState == VisibilityState.Hidden && s_closed != (top, Clock.Frame);
    }

    void OnBackButtonToggled(bool isEnabled)
    {
        if (_backButton != null)
            _backButton.Interactable = isEnabled;
    }
}
