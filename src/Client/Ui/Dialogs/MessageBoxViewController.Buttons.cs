/*
 * Builds the answer buttons from m_context and _buttonMode, and turns clicks into a ButtonResult.
 * SetupButtons clears what the last showing left, then creates, subscribes and draws a left and a
 * right button. Their clicks set _result and go through Answer, which raises OnSelection and may
 * hide the box. The exit button bypasses Answer: it raises OnExit and hides.
 */
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Client.UI;

/// <summary>The buttons of a message box, made anew for each showing.</summary>
public partial class MessageBoxViewController
{
    [Stored] SceneObject _greenButtonPrefab;
    [Stored] SceneObject _blueButtonPrefab;
    [Stored] SceneObject _navyButtonPrefab;
    [Stored] SceneObject _redButtonPrefab;
    [Stored] LayoutGroup _buttonContainer;

    GenericButtonWidget? _button1;
    GenericButtonWidget? _button2;

    void SetupButtons()
    {
        // Has to come first: it needs the old fields to unsubscribe, and the exit button is kept
        // between showings, so a second subscription would answer one click twice.
        ClearButtons();
        _exitButton.SubscribeToOnClick(OnExitClick);
        _exitButton.SceneObject.SetActive(m_context.ShowExitButton);

        _buttonContainer.SceneObject.SetActive(_buttonMode != ButtonLayoutMode.Off);
        // Picks only the prefabs, left then right; DrawButtons overrides the appearance
        // afterwards. Blue falls to the default.
        var (left, right) = m_context.ButtonColorMode switch
        {
            ButtonColorMode.Green => (_greenButtonPrefab, _greenButtonPrefab),
            ButtonColorMode.NavyGreen => (_navyButtonPrefab, _greenButtonPrefab),
            ButtonColorMode.BlueRed => (_blueButtonPrefab, _redButtonPrefab),
            _ => (_blueButtonPrefab, _blueButtonPrefab),
        };
        _button1 = InstantiateButton(left);
        _button2 = InstantiateButton(right);
        if (_button1 == null || _button2 == null)
            return;

        _button1.SubscribeToOnClick(OnButtonOneClick);
        _button2.SubscribeToOnClick(OnButtonTwoClick);
        // Must precede DrawButtons, which in Custom mode switches off a button without a key; run
        // later, this line would switch such a right button on again.
        _button2.SceneObject.SetActive(_buttonMode != ButtonLayoutMode.Ok);
        _button1.SemaphoreButtonListener.SetSemaphoreIdentifiers(SemaphoreCategoryAsInt, LeftButtonSemaphoreIdentifier);
        _button2.SemaphoreButtonListener.SetSemaphoreIdentifiers(SemaphoreCategoryAsInt, RightButtonSemaphoreIdentifier);
        DrawButtons(_button1, _button2);

        // Enter gives the only answer; of two the player picks one.
        var (first, second) = (_button1.SceneObject, _button2.SceneObject);
        // Read after drawing, when visibility is final. Ok leaves only the left active, so it gets
        // the focus; Custom with just a right key focuses the right; YesNo has both active and
        // gives null.
        canvasController.FocusCandidate = first.ActiveSelf == second.ActiveSelf ? null : first.ActiveSelf ? first : second;
    }

    void DrawButtons(GenericButtonWidget left, GenericButtonWidget right)
    {
        // Off has no case, since its container is hidden.
        switch (_buttonMode)
        {
            case ButtonLayoutMode.Ok:
                Draw(left, m_context.OKContext, m_context.OKContext.AppearanceType);
                break;
            case ButtonLayoutMode.OkCancel:
                Draw(left, m_context.CancelContext, ButtonAppearanceType.Secondary);
                Draw(right, m_context.OKContext, LookOf(m_context.OKContext));
                SetLayoutAndCost(right, m_context.OKContext);
                break;
            case ButtonLayoutMode.YesNo:
                Draw(left, m_context.NoContext, ButtonAppearanceType.Secondary);
                Draw(right, m_context.YesContext, LookOf(m_context.YesContext));
                SetLayoutAndCost(right, m_context.OKContext);
                break;
            case ButtonLayoutMode.Custom:
                // The right answer stands out, unless a box says otherwise because something would be lost.
                var appearance = m_context.CustomButtonRightKey?.AppearanceType ?? ButtonAppearanceType.Primary;
                // The left contrasts with the right: a Secondary right makes it Primary, while a
                // Primary or Red right makes it Secondary. Without a right key the right counts as
                // Primary, so a lone left button is Secondary.
                DrawCustom(left, m_context.CustomButtonLeftKey, appearance == ButtonAppearanceType.Secondary ? ButtonAppearanceType.Primary : ButtonAppearanceType.Secondary);
                DrawCustom(right, m_context.CustomButtonRightKey, appearance);
                break;
        }
    }

    /// <summary>An answer by which something is lost is red.</summary>
    ButtonAppearanceType LookOf(GenericButtonContext answer) => m_context.ButtonColorMode == ButtonColorMode.BlueRed ? ButtonAppearanceType.Red : answer.AppearanceType;

    static void DrawCustom(GenericButtonWidget button, GenericButtonContext? key, ButtonAppearanceType appearance)
    {
        // A missing key hides its button, which is how a Custom box shows a single answer.
        button.SceneObject.SetActive(key != null);
        if (key == null)
            return;

        Draw(button, key, appearance);
        SetLayoutAndCost(button, key);
        if (key.OverrideIconConfiguration)
            button.OverrideIconIdentifier(key.ActionIconIdentifier);
    }

    static void Draw(GenericButtonWidget button, GenericButtonContext key, ButtonAppearanceType appearance)
    {
        button.OverrideTextContext(key.MainTextContext);
        button.OverrideAppearance(appearance);
    }

    static void SetLayoutAndCost(GenericButtonWidget button, GenericButtonContext key)
    {
        button.OverrideLayout(key.LayoutType);
        button.OverrideResourceContext(key.ResourceData);
    }

    GenericButtonWidget? InstantiateButton(SceneObject template)
    {
        if (template == null)
        {
            Debug.LogError("MessageBox:InstantiateButton() Prefab is NULL");
            return null;
        }

        var button = Instantiate(template, _buttonContainer.Transform);
        button.SetActive(true);
        if (button.GetComponent<GenericButtonWidget>() is { } widget)
            return widget;

        // The instance stays under the container until ClearButtons destroys it.
        Debug.LogError("MessageBox:InstantiateButton() Failed to instantiate prefab");
        return null;
    }

    void ClearButtons()
    {
        UnsubscribeButtons();
        // Goes by the container's children rather than the two fields, so instances that never
        // reached a field are removed too.
        foreach (var child in _buttonContainer.Transform.Children)
            Destroy(child.SceneObject);
        _button1 = _button2 = null;
    }

    void UnsubscribeButtons()
    {
        if (_button1 != null)
            _button1.UnsubscribeFromOnClick(OnButtonOneClick);
        if (_button2 != null)
            _button2.UnsubscribeFromOnClick(OnButtonTwoClick);
        _exitButton.UnsubscribeFromOnClick(OnExitClick);
    }

    /// <summary>Answers the first button, which always closes the box.</summary>
    void OnButtonOneClick()
    {
        // Ok reports the context's OkModeResult, which is Cancel by default, so IsYes is false for
        // a plain Ok box. Off keeps the previous _result.
        _result = _buttonMode switch
        {
            ButtonLayoutMode.Ok => m_context.OkModeResult,
            ButtonLayoutMode.OkCancel => ButtonResult.Cancel,
            ButtonLayoutMode.YesNo => ButtonResult.No,
            ButtonLayoutMode.Custom => ButtonResult.Left,
            _ => _result,
        };
        Answer(m_context.ButtonLeftClickSoundEvent, true);
    }

    void OnButtonTwoClick()
    {
        // Ok has no case because its right button is inactive.
        _result = _buttonMode switch
        {
            ButtonLayoutMode.OkCancel => ButtonResult.Confirm,
            ButtonLayoutMode.YesNo => ButtonResult.Yes,
            ButtonLayoutMode.Custom => ButtonResult.Right,
            _ => _result,
        };
        // With AutoDismissOnAccept false the box stays open after the callback, so that work begun
        // there can finish first.
        Answer(m_context.ButtonRightClickSoundEvent, m_context.AutoDismissOnAccept);
    }

    void OnExitClick()
    {
        // Neither _result nor _isAnswered changes here, and OnSelection isn't raised.
        m_context.OnExit?.Raise();
        canvasController.Hide();
    }

    void Answer(Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents sound, bool hides)
    {
        // _result must be set by the caller before this. The flag precedes the callback, so code
        // reached from OnSelection already finds the box answered; hiding comes last, so listeners
        // run before this method closes it.
        _isAnswered = true;
        m_context.OnSelection?.Raise(_result);
        sound.Post();
        SemaphoreCategory.Post();
        if (hides)
            canvasController.Hide();
    }
}
