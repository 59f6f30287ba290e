namespace Halvane.InAppMessaging.Api.Internal;

/// <summary>What the system tells about its dialogs. A payload comes back as it was given.</summary>
public interface ISystemDialogInternalApi
{
    void ShowSystemDialog(string placement, InAppMessage message);
    void OnSystemDialogDisplay(string payload);
    void OnSystemDialogPositiveAction(string payload);
    void OnSystemDialogNegativeAction(string payload);
    void OnSystemDialogAction(string payload, bool positive);
}
