/*
 * Shows dialogs and takes in what happens to them; the payload ties a later display or tap to its
 * dialog.
 */
namespace Halvane.InAppMessaging.SystemDialog;

public interface IInAppMessageSystemDialog
{
    /// <summary>Shows a dialog of the game's own.</summary>
    void ShowSystemDialog(string title, string message, string yesButtonText, string noButtonText, SystemDialogData data);

    void ShowSystemDialog(string placement, InAppMessage message);
    void OnSystemDialogDisplay(string payload);
    void OnSystemDialogAction(string payload, bool positive);
}
