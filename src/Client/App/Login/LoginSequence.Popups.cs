/*
 * Opens and hides the login's popups and widgets: errors, maintenance, terms, the privacy toast
 * and the choice of sign-in. Errors and maintenance share _errorPopup, so opening one replaces the
 * content of the other. The terms and sign-in screens first post a login stage, then bind their
 * data. The sign-in widget is created on first use and kept for later calls.
 */
using System;

namespace Vantro.Orvex.Login;

// What holds the player up, and what the player has to agree to.
public partial class LoginSequence
{
    public void OpenErrorPopup(LoginErrorPopup.Modes mode, Action primaryAction, Action? secondaryAction, LoginError? loginError, bool logError) =>
        _errorPopup.Open(mode, primaryAction, secondaryAction, loginError, logError);

    /// <summary>The error step shows it.</summary>
    public void OpenServerTransferInProgressPopup() => ErrorHolder.SetServerTransferInProgressError();

    /// <param name="endTime">The earliest date when nobody knows.</param>
    public void OpenMaintenanceModePopup(DateTime endTime, Action onButtonClick)
    {
        CurrentLoginStage = LoginStage.CheckMaintenance;
        // Open also writes the general error title, so the maintenance texts have to be set after
        // it. The hold follows it too, because Open enables the button.
        _errorPopup.Open(LoginErrorPopup.Modes.Retry, onButtonClick, null, null, false);
        _errorPopup.HoldPrimaryButton(Hub.MaintenanceModeManager.SecondsToNextRetry);

        var texts = _localizationLoginData;
        texts.MaintenanceModeTitle.Set(_errorPopup.PopupTitleLocalizer);
        var remaining = endTime - DateTimeUtils.UtcNow;
        // An end time in the past, such as the earliest date, gives the message without a time.
        if (remaining <= TimeSpan.Zero)
            texts.MaintenanceModeMessage.Set(_errorPopup.PopupTextLocalizer);
        else if (remaining > TimeSpan.FromHours(1))
            texts.MaintenanceModeTimerHoursMinutesMessage.Set(_errorPopup.PopupTextLocalizer, (int)remaining.TotalHours, Math.Max(1, remaining.Minutes));
        else
            texts.MaintenanceModeTimerMinutesMessage.Set(
                _errorPopup.PopupTextLocalizer, Math.Max(1, (int)Math.Round(remaining.TotalMinutes, MidpointRounding.AwayFromZero)));
    }

    public void ShowTOSPopup(GDPRData urls)
    {
        PostLoginStage("LoginSequence ShowTOSPopup");
        _buttonContext = new GenericButtonContext
        {
            LayoutType = ButtonLayoutType.LabelOnly, OverrideLabelConfiguration = true, MainTextContext = _localizationLoginData.ContinueButtonContext
        };
        _continueButton.BindDataContext(null, _buttonContext);
        _continueButton.RefreshAppearance();
        _continueButton.SubscribeToOnClick(_tosWidget.OnContinueClick);

        _tosWidget.BindDataContext(null, urls);
        // Shown last, when button and widget both have their data.
        _tosCanvas.Show();
    }

    public void ShowGDPRToast()
    {
        _gdprHandler.Show(_localizationLoginData.GDPRNotice, GDPRData.Latest);
        _gdprVisibilityController.Show();
    }

    public void HideGDPRToast()
    {
        // Allows a call when there is no controller to hide.
        if (_gdprVisibilityController != null)
            _gdprVisibilityController.Hide();
    }

    /// <param name="loginSelectedCallback">Gets the way of signing in that the player has chosen.</param>
    public void ShowHalvaneLogin(Action<string?> loginSelectedCallback)
    {
        PostLoginStage("LoginSequence ShowHalvaneLogin");
        // Widget and canvas are kept in fields, so a later call reuses them.
        if (_halvaneLoginWidget == null)
        {
            _halvaneLoginWidget = Open<HalvaneLoginWidget>();
            _halvaneLoginCanvas = _halvaneLoginWidget.GetComponent<VisibilityController>();
        }

        if (_halvaneLoginCanvas != null)
        {
            // Hiding may leave the object inactive, so it is activated before it is shown.
            _halvaneLoginCanvas.SceneObject.SetActive(true);
            _halvaneLoginCanvas.Show();
        }

        if (_halvaneLoginWidget == null)
            return;
        // Also runs for a reused widget, so that each call hands over its own callback.
        _halvaneLoginWidget.SetLoginSelectedCallback(loginSelectedCallback);
        _halvaneLoginWidget.BindDataContext(null, _localizationLoginData);
    }

    public void HideHalvaneLogin()
    {
        // Does nothing as long as no canvas has been found.
        if (_halvaneLoginCanvas != null)
            _halvaneLoginCanvas.Hide();
    }
}
