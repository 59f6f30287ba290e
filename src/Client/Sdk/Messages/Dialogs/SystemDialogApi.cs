/*
 * Passes dialogs on to the IInAppMessageSystemDialog it is given, and passes the player's answers
 * back to it. The game's own dialogs get their screen data and button targets wrapped in a new
 * SystemDialogData, while those of a message go on with their placement. What happens to an open
 * dialog comes back as a payload, for its display and for a press. No state is kept here.
 */
using System;
using Halvane.InAppMessaging.Api.Internal;
using Halvane.InAppMessaging.Api.Public;

namespace Halvane.InAppMessaging.SystemDialog;

public class SystemDialogApi(IInAppMessageSystemDialog dialogs) : ISystemDialogApi, ISystemDialogInternalApi
{
    /// <summary>
    /// Buttons that run code: only the two Action properties are filled, and the links stay null.
    /// The record makes a new id per call, so two dialogs with equal texts stay apart.
    /// </summary>
    public void ShowCustomSystemDialog(string title, string message, string yesButtonText, string noButtonText, Action? yesButtonAction, Action? noButtonAction, string screenId, string screenName,
        string screenCategory, string screenSubCategory, string? previousScreenId, string? previousScreenName, string? previousScreenCategory, string? flowName, int? flowOrder,
        string? screenContent) => dialogs.ShowSystemDialog(title, message, yesButtonText, noButtonText, new SystemDialogData(
            screenId, screenName, screenCategory, screenSubCategory, previousScreenId, previousScreenName, previousScreenCategory, flowName, flowOrder, screenContent)
        {
            yesButtonAction = yesButtonAction,
            noButtonAction = noButtonAction
        });

    /// <summary>
    /// Buttons that lead to a link: the strings land in the DeepLink properties and the Actions
    /// stay null. A bare null for both buttons fits both overloads and won't compile, so one of
    /// them needs a type.
    /// </summary>
    public void ShowCustomSystemDialog(string title, string message, string yesButtonText, string noButtonText, string? yesButtonAction, string? noButtonAction, string screenId, string screenName,
        string screenCategory, string screenSubCategory, string? previousScreenId, string? previousScreenName, string? previousScreenCategory, string? flowName, int? flowOrder,
        string? screenContent) => dialogs.ShowSystemDialog(title, message, yesButtonText, noButtonText, new SystemDialogData(
            screenId, screenName, screenCategory, screenSubCategory, previousScreenId, previousScreenName, previousScreenCategory, flowName, flowOrder, screenContent)
        {
            yesButtonActionDeepLink = yesButtonAction,
            noButtonActionDeepLink = noButtonAction
        });

    public void ShowSystemDialog(string placement, InAppMessage message) => dialogs.ShowSystemDialog(placement, message);
    public void OnSystemDialogDisplay(string payload) => dialogs.OnSystemDialogDisplay(payload);
    public void OnSystemDialogPositiveAction(string payload) => OnSystemDialogAction(payload, true);
    public void OnSystemDialogNegativeAction(string payload) => OnSystemDialogAction(payload, false);
    public void OnSystemDialogAction(string payload, bool positive) => dialogs.OnSystemDialogAction(payload, positive);
}
