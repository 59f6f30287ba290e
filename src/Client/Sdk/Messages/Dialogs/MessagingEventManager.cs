using System.Collections;

namespace Halvane.InAppMessaging.SystemDialog;

/// <summary>Stands for the system, which on a phone has a dialog of its own: the game's message box takes its place, and tells <see cref="SystemDialogNativeProxy"/> as the system would.</summary>
public static class MessagingEventManager
{
    public static void ShowSystemDialog(string? title, string? message, string? yesButtonText, string? noButtonText, string payload) =>
        HalvanePlatform.Instance.StartRoutine(Show(title, message, yesButtonText, noButtonText, payload));

    /// <summary>Shows a question, but not during the sign-in.</summary>
    static IEnumerator Show(string? title, string? message, string? yesButtonText, string? noButtonText, string payload)
    {
        while (!MessageBox.CanShow())
            yield return null;

        var proxy = SystemDialogNativeProxy.Instance;
        var question = MessageBoxContext.Message(Words(title), Words(message));
        question.ButtonMode = string.IsNullOrEmpty(noButtonText) ? MessageBox.ButtonLayoutMode.Ok : MessageBox.ButtonLayoutMode.YesNo;
        question.YesContext.MainTextContext = question.OKContext.MainTextContext = Words(yesButtonText);
        question.NoContext.MainTextContext = Words(noButtonText);
        MessageBox.Show(question, answer =>
        {
            if (answer == MessageBox.ButtonResult.No)
                proxy.OnSystemDialogNegativeAction(payload);
            else
                proxy.OnSystemDialogPositiveAction(payload);
        });
        proxy.OnSystemDialogDisplay(payload);
    }

    static LocaleTextContext Words(string? text) => new(PlainText.Of(text ?? ""), "");
}
