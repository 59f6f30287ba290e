using System;

namespace Halvane.InAppMessaging.SystemDialog;

/// <summary>A dialog of the game itself that is open: what its buttons do, by a call or by a link, and what is reported about it.</summary>
public record SystemDialogData(string screenId, string screenName, string screenCategory, string screenSubCategory, string? previousScreenId, string? previousScreenName,
    string? previousScreenCategory, string? flowName, int? flowOrder, string? screenContent)
{
    /// <summary>Made anew for each dialog, and sent back as its payload.</summary>
    public string id { get; } = Guid.NewGuid().ToString();

    public Action? yesButtonAction { get; init; }
    public Action? noButtonAction { get; init; }
    public string? yesButtonActionDeepLink { get; init; }
    public string? noButtonActionDeepLink { get; init; }
}
