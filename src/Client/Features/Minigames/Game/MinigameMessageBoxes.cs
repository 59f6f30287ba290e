/*
 * Builds the message boxes of the duel from the locale settings. The public methods choose texts,
 * colours and buttons; Make creates the box, and Question adds an answer of its own for the two
 * boxes in which the player can still say no. Showing them and acting on the answer is left to the
 * caller.
 */
namespace Vantro.Orvex.Minigames.Game.Utils;

/// <summary>What the duel asks and says.</summary>
public static class MinigameMessageBoxes
{
    public static MessageBoxContext GetErrorMessageBox(MinigamesLocaleSettings localeSettings) =>
        Make(MessageBox.ButtonColorMode.BlueRed, MessageBox.ButtonLayoutMode.Ok, localeSettings.ErrorPopupTitle, localeSettings.ErrorPopupBody);

    /// <summary>The server can't be told of a victory now.</summary>
    public static MessageBoxContext GetUnreportedMessageBox(MinigamesLocaleSettings localeSettings) =>
        Make(MessageBox.ButtonColorMode.BlueRed, MessageBox.ButtonLayoutMode.Ok, localeSettings.VictorySuccessTitle, localeSettings.UnreportedPopupBody);

    /// <param name="canCompleteSkippedStage">Whoever leaves it has won it all the same.</param>
    public static MessageBoxContext GetSkipStageMessageBox(MinigamesLocaleSettings localeSettings, bool canCompleteSkippedStage) => canCompleteSkippedStage
        ? Question(MessageBox.ButtonColorMode.NavyGreen, localeSettings.SkipStageDuringFtuePopupTitle, localeSettings.SkipStageDuringFtuePopupBody, localeSettings.Skip)
        : Question(MessageBox.ButtonColorMode.BlueRed, localeSettings.SkipStagePopupTitle, localeSettings.SkipStagePopupBody, localeSettings.Leave);

    /// <summary>
    /// The answer becomes the text of the OK button: Skip where leaving still wins the stage, Leave
    /// where it doesn't.
    /// </summary>
    static MessageBoxContext Question(MessageBox.ButtonColorMode colours, LocaleTextContext title, LocaleTextContext body, LocaleTextContext answer)
    {
        var box = Make(colours, MessageBox.ButtonLayoutMode.OkCancel, title, body);
        box.OKContext.MainTextContext = answer;
        // The layout has OK and Cancel, but Cancel is given what the box holds for No.
        box.CancelContext = box.NoContext;
        return box;
    }

    static MessageBoxContext Make(MessageBox.ButtonColorMode colours, MessageBox.ButtonLayoutMode buttons, LocaleTextContext title, LocaleTextContext body)
    {
        // Each call creates a new box, so Question can change what it gets without touching a box
        // made earlier.
        var box = SettingsAsset.Create<MessageBoxContext>();
        (box.ButtonColorMode, box.ButtonMode) = (colours, buttons);
        (box.TitleContext, box.DescriptionContext) = (new LocaleTextContext(title), new LocaleTextContext(body));
        return box;
    }
}
