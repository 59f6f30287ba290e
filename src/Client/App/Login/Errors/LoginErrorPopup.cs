/*
 * Shows what stops the login, with a primary button and, in some modes, a help button. Open makes
 * the popup visible, lets SetState choose title, labels and layout, swaps the click handlers and
 * fills the debug labels from the error. The message itself isn't written here; callers set it
 * through PopupTextLocalizer. HoldPrimaryButton has to come after Open, because Open enables the
 * button again. Close hides the popup, resets the login's record of errors and drops the handlers.
 */
using System;
using System.Collections;
using System.Numerics;
using static Vantro.Orvex.Login.LoginSequence;

namespace Vantro.Orvex.Login;

/// <summary>Tells the player what is in the way, with up to two answers. Closing it sends the login on.</summary>
public class LoginErrorPopup : Behaviour
{
    /// <summary>
    /// SetState derives the title, the primary label and the layout from the mode. HelpRetry and
    /// HelpQuit are the modes that can bring up the secondary button.
    /// </summary>
    public enum Modes
    {
        HelpRetry, Retry, Reload, Update, HelpQuit
    }

    /// <summary>
    /// Place of the primary button when the help button is shown too; AloneX takes over when it is
    /// hidden.
    /// </summary>
    const float BesideX = 599.225f;
    const float AloneX = 406.15f;
    const float ButtonY = -55.95f;

    [Stored] Button _secondaryButton;
    [Stored] Button _primaryButton;
    [Stored] RectTransform _primaryButtonTransform;
    [Stored] TextLocalizer _secondaryButtonLocalizer;
    [Stored] TextLocalizer _primaryButtonLocalizer;
    [Stored] TextLocalizer _popupText;
    [Stored] TextLocalizer _popupTitle;

    /// <summary>Only developers see these words.</summary>
    [Stored] Label _debugMessage;
    [Stored] Label _endpointsDebugMessage;
    [Stored] Label _gsErrorDebugMessage;

    /// <summary>
    /// Kept so that ForgetActions can remove exactly the delegates that Open has added.
    /// </summary>
    Action? _primaryAction;
    Action? _secondaryAction;

    public Modes Mode { get; private set; }
    public TextLocalizer SecondaryButtonLocalizer => _secondaryButtonLocalizer;
    public TextLocalizer PrimaryButtonLocalizer => _primaryButtonLocalizer;
    public TextLocalizer PopupTextLocalizer => _popupText;
    public TextLocalizer PopupTitleLocalizer => _popupTitle;

    static LocalizationLoginData Texts => LoginSequence.Instance.LocalizationData;

    public void Open(Modes mode, Action primaryAction, Action? secondaryAction, LoginError? loginError, bool logError)
    {
        SceneObject.SetActive(true);
        SetState(mode);
        // Has to run before the fields are overwritten. Otherwise the former delegates couldn't be
        // removed, and one click would run old and new actions together.
        ForgetActions();
        (_primaryAction, _secondaryAction) = (primaryAction, secondaryAction);
        // Ends a hold that an earlier HoldPrimaryButton may have left on the button.
        _primaryButton.Interactable = true;
        _primaryButton.Clicked.Add(_primaryAction);

        if (_secondaryAction != null)
            _secondaryButton.Clicked.Add(_secondaryAction);

        // The first match wins: a network error gives its request URL even if the state is
        // LogicError. Without one, a logic error gives its own name, and other states give the
        // name of the state.
        var endpoint = loginError switch
        {
            null => "",
            { NetworkError: { } error } => DebugInfo.HideUrlPrivateDetails(error.DebugPrintRequestUrl),
            { State: LoginError.ErrorState.LogicError } => loginError.LogicError.ToString(),
            _ => loginError.State.ToString()
        };
        var details = loginError?.NetworkError is { } failed ? DebugInfo.GetGSErrorDetails(failed) : "";
        Show(_debugMessage, AppInfo.IsDebugBuild ? DebugInfo.ToString() : "");
        Show(_endpointsDebugMessage, endpoint);
        Show(_gsErrorDebugMessage, details);
        if (!logError)
            return;

        if (LoginSequence.Instance.CurrentLoginStage is LoginStage.LoginDetails or LoginStage.Login2_0)
            Debug.LogErrorFormat("Login Error:\n{0}\n{1}\n{2}", endpoint, details, Hub.App.AccountSystem.Authentication.GetInstanceAccount());
        else
            Debug.LogErrorFormat("Login Error:\n{0}\n{1}", endpoint, details);
    }

    /// <summary>Clears the error, which leads the login back to the stage where it resumes.</summary>
    public void Close()
    {
        SceneObject.SetActive(false);
        LoginSequence.Instance.ErrorHolder.Reset();
        ForgetActions();
    }

    /// <summary>
    /// Changes the look alone and leaves the click handlers as they are.
    /// </summary>
    public void SetState(Modes mode)
    {
        Mode = mode;
        // The mode test covers both help modes before the support check applies. HelpRetry without
        // available support thus looks like Retry, with the primary button at AloneX.
        var hasHelp = mode is Modes.HelpRetry or Modes.HelpQuit && CustomerSupportPackage.CustomerSupportApi is { IsAvailable: true };
        Set(_popupTitle, mode == Modes.Update ? Texts.UpdateRequiredTitle : Texts.ErrorTitle);
        Set(_secondaryButtonLocalizer, Texts.HelpButtonContext);
        Set(_primaryButtonLocalizer, mode switch
        {
            Modes.Reload => Texts.ReloadButtonContext,
            Modes.Update => Texts.UpdateNowButton,
            Modes.HelpQuit => Texts.QuitButtonContext,
            _ => Texts.RetryButtonContext
        });
        _secondaryButton.SceneObject.SetActive(hasHelp);
        _primaryButtonTransform.AnchoredPosition = new Vector2(hasHelp ? BesideX : AloneX, ButtonY);
    }

    /// <summary>Lets the player see that it is too early for another try.</summary>
    public void HoldPrimaryButton(float seconds)
    {
        // Zero or a negative time leaves the button usable.
        if (seconds > 0)
            StartRoutine(Hold());

        IEnumerator Hold()
        {
            _primaryButton.Interactable = false;
            yield return seconds;
            _primaryButton.Interactable = true;
        }
    }

    static void Set(TextLocalizer? localizer, LocaleTextContextWithFallback text)
    {
        if (localizer != null)
            text.Set(localizer);
    }

    static void Show(Label? label, string text)
    {
        if (label != null)
            label.Text = text;
    }

    /// <summary>
    /// Called by Open and Close. The null checks cover the first Open and popups without a
    /// secondary action.
    /// </summary>
    void ForgetActions()
    {
        if (_primaryAction != null)
            _primaryButton.Clicked.Remove(_primaryAction);
        if (_secondaryAction != null)
            _secondaryButton.Clicked.Remove(_secondaryAction);
        _primaryAction = _secondaryAction = null;
    }
}
