/*
 * Shows two kinds of dialogs and tells them apart by how many parts the returned payload has. A
 * message's payload carries all that is needed later, so nothing is kept for it. A dialog of the
 * game has only its id as payload, and its data waits in _systemDialogs from the showing until a
 * button is tapped. The display is tracked first and leaves the data there; the tap takes it out,
 * is tracked and then runs the action.
 */
using System.Collections.Generic;
using Halvane.InAppMessaging.Templates;

namespace Halvane.InAppMessaging.SystemDialog;

/// <summary>Dialogs of messages, and those of the game itself. What comes back from the system says by its payload which one it is about.</summary>
public class InAppMessageSystemDialog(IInAppMessagingService inAppMessagingService) : IInAppMessageSystemDialog
{
    /// <summary>
    /// Ids of the game's own dialogs must not contain it, as an id has to come back as a single
    /// part.
    /// </summary>
    const char PayloadSeparator = ';';
    /// <summary>
    /// Must match the values that ShowSystemDialog joins. In order: placement, id, yes action, no
    /// action, category, subcategory, flow name. Both handlers read them by position.
    /// </summary>
    const int PartsOfMessage = 7;
    const string YesButtonId = "YesButton";
    const string NoButtonId = "NoButton";

    /// <summary>
    /// Only the game's own dialogs, by id.
    /// </summary>
    readonly Dictionary<string, SystemDialogData> _systemDialogs = [];
    readonly ISystemDialogHandler _systemDialogHandler = new SystemDialogHandlerAndroid();

    public void ShowSystemDialog(string title, string message, string yesButtonText, string noButtonText, SystemDialogData data)
    {
        // Stored before the dialog is shown, so that the display report finds it. Add throws for
        // an id that is still waiting for its tap.
        _systemDialogs.Add(data.id, data);
        _systemDialogHandler.ShowSystemDialog(title, message, yesButtonText, noButtonText, data.id);
    }

    public void ShowSystemDialog(string placement, InAppMessage message)
    {
        var dialog = new SystemDialogTemplate(message);
        // Null joins as empty text, so a message without an action or a flow name still gives
        // seven parts.
        var payload = string.Join(PayloadSeparator, placement, message.Id, dialog.YesButtonAction, dialog.NoButtonAction, dialog.ScreenCategory, dialog.ScreenSubCategory, dialog.FlowName);
        _systemDialogHandler.ShowSystemDialog(dialog.Title, dialog.Message, dialog.YesButtonText, dialog.NoButtonText, payload);
    }

    public void OnSystemDialogDisplay(string payload)
    {
        switch (payload.Split(PayloadSeparator))
        {
            case { Length: PartsOfMessage } parts:
                // The display is step 1 of the flow and the tap, in OnSystemDialogAction, step 2.
                inAppMessagingService.HandleImpression(parts[1], parts[0], UIScreenType.Popup, parts[4], parts[5], "", "", parts[6], 1, null);
                break;
            case [var id]:
                // Only looked up, not removed, because the tap still needs it. An unknown id is
                // passed over.
                if (_systemDialogs.GetValueOrDefault(id) is { } dialog)
                    Track(dialog, UIInteractionType.Load, dialog.screenId, dialog.flowOrder);
                break;
            default:
                ZRLogger.LogError($"InApp-OnSystemDialogDisplay: not matching string [{payload}]");
                break;
        }
    }

    public void OnSystemDialogAction(string payload, bool positive)
    {
        var button = positive ? YesButtonId : NoButtonId;
        switch (payload.Split(PayloadSeparator))
        {
            case { Length: PartsOfMessage } parts:
                inAppMessagingService.HandleAction(parts[1], parts[0], UIScreenType.Popup, parts[4], parts[5], UIInteractionType.Tap, button, "", "", null, parts[6], 2, null);
                MessageLink.Open(positive ? parts[2] : parts[3]);
                break;
            case [var id]:
                // Removing and reading in one step means that a second report for the same id
                // finds nothing, so the action runs once at most.
                if (_systemDialogs.Remove(id, out var dialog))
                {
                    // One step after the display: 3 becomes 4, and null stays null.
                    Track(dialog, UIInteractionType.Tap, button, dialog.flowOrder + 1);
                    Run(dialog, positive);
                }

                break;
            default:
                ZRLogger.LogError($"InApp-OnSystemDialogAction: not matching string [{payload}]");
                break;
        }
    }

    /// <summary>
    /// Callbacks are used only if both are set; otherwise the link of the tapped button is opened.
    /// </summary>
    static void Run(SystemDialogData dialog, bool positive)
    {
        if (dialog is { yesButtonAction: { } yes, noButtonAction: { } no })
            (positive ? yes : no)();
        else
            MessageLink.Open(positive ? dialog.yesButtonActionDeepLink : dialog.noButtonActionDeepLink);
    }

    /// <summary>
    /// Without an analytics API nothing is tracked, and a tap still goes on to its action.
    /// </summary>
    static void Track(SystemDialogData dialog, UIInteractionType interaction, string interactionObject, int? flowOrder) => AnalyticsPackage.AnalyticsEventApi?.TrackUI(
        dialog.screenId, dialog.screenName, UIScreenType.Popup, dialog.screenCategory, dialog.screenSubCategory, interaction, interactionObject, dialog.previousScreenId, dialog.previousScreenName,
        dialog.previousScreenCategory, UIInteractionObjectCategory.Display, dialog.flowName, flowOrder, dialog.screenContent);
}
