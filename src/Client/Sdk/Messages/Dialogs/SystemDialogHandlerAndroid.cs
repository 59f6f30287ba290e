/*
 * Shows a dialog on Android by passing its texts and payload unchanged to MessagingEventManager,
 * and keeps nothing itself.
 */
namespace Halvane.InAppMessaging.SystemDialog;

public class SystemDialogHandlerAndroid : ISystemDialogHandler
{
    public void ShowSystemDialog(string? title, string? message, string? yesButtonText, string? noButtonText, string payload) =>
        MessagingEventManager.ShowSystemDialog(title, message, yesButtonText, noButtonText, payload);
}
