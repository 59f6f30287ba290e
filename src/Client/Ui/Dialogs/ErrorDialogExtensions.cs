namespace Vantro.Client.UI;

/// <summary>What is shown through the <see cref="ErrorDialogManager"/>: one box at a time, never the same twice in a row.</summary>
public static class ErrorDialogExtensions
{
    /// <summary>Tells the player of the error. A double press is none.</summary>
    /// <param name="error">Null for a refusal without words.</param>
    /// <param name="subject">What the words need to know: a mission, an alliance.</param>
    public static void Show(this GSError? error, object? subject = null)
    {
        if (error is not { IsOfTwin: true })
            Hub.ErrorDialogMan.AddError(error, subject == null ? null : [subject]);
    }

    /// <summary>Says in passing why the server has refused.</summary>
    public static void Mention(this GSError? error) =>
        UIManager.Instance.ShowTransientBox(DefaultMesssageCreator.Describe(error) ?? NetworkDisconnectionManager.Instance.GenericServerErrorContext);

    /// <summary>Shows a box once the player has answered those before it.</summary>
    public static void ShowInTurn(this MessageBoxContext box) => Hub.ErrorDialogMan.AddError(box);
}
