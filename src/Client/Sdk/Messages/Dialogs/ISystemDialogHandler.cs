namespace Halvane.InAppMessaging.SystemDialog;

public interface ISystemDialogHandler
{
    /// <param name="payload">Comes back with all that happens to the dialog.</param>
    void ShowSystemDialog(string? title, string? message, string? yesButtonText, string? noButtonText, string payload);
}
