/*
 * Lets the game ask a question with two buttons. The two methods differ only in what a button
 * carries: code to run, or a string that says where it leads.
 */
using System;

namespace Halvane.InAppMessaging.Api.Public;

/// <summary>Questions that look like those of the system.</summary>
public interface ISystemDialogApi
{
    /// <summary>
    /// A bare null for both actions fits both overloads and doesn't compile; a cast or a typed
    /// variable decides.
    /// </summary>
    void ShowCustomSystemDialog(string title, string message, string yesButtonText, string noButtonText, Action? yesButtonAction, Action? noButtonAction, string screenId, string screenName,
        string screenCategory, string screenSubCategory, string? previousScreenId = null, string? previousScreenName = null, string? previousScreenCategory = null, string? flowName = null,
        int? flowOrder = null, string? screenContent = null);

    /// <summary>Shows a dialog whose buttons lead somewhere.</summary>
    void ShowCustomSystemDialog(string title, string message, string yesButtonText, string noButtonText, string? yesButtonAction, string? noButtonAction, string screenId, string screenName,
        string screenCategory, string screenSubCategory, string? previousScreenId = null, string? previousScreenName = null, string? previousScreenCategory = null, string? flowName = null,
        int? flowOrder = null, string? screenContent = null);
}
