/*
 * Copies the dialog's texts and targets out of a message's template properties once, at
 * construction, so later changes to the message don't show here.
 */
namespace Halvane.InAppMessaging.Templates;

/// <summary>What a message says about its dialog.</summary>
public class SystemDialogTemplate(InAppMessage message)
{
    public string? Title { get; } = Read(message, "title");
    public string? Message { get; } = Read(message, "message");
    public string? YesButtonText { get; } = Read(message, "yesButtonText");
    public string? NoButtonText { get; } = Read(message, "noButtonText");

    /// <summary>Where the button leads; empty for nowhere.</summary>
    public string? YesButtonAction { get; } = Read(message, "yesButtonAction");

    /// <inheritdoc cref="YesButtonAction"/>
    public string? NoButtonAction { get; } = Read(message, "noButtonAction");
    public string? ScreenCategory { get; } = Read(message, "screenCategory");
    public string? ScreenSubCategory { get; } = Read(message, "screenSubCategory");
    public string? FlowName { get; } = Read(message, "flowName");

    /// <summary>
    /// Gives "" when there are no properties or the key is missing, but null when the key is there
    /// with something other than text. So {} makes Title "", and { "title": 5 } makes it null.
    /// </summary>
    static string? Read(InAppMessage message, string key) => message.TemplateProperties?.ContainsKey(key) == true ? message.TextOf(key) : "";
}
