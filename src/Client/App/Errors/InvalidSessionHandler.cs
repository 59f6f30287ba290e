using static Vantro.Client.Sections.Utils;

namespace Vantro.Client.Core;

/// <summary>The server no longer knows the session, or the player is on another one by now: nothing more is sent, the player reads why, and is back at the login.</summary>
public class InvalidSessionHandler : IGSErrorHandler
{
    /// <summary>A clash of servers is over and the player was brought home, or has moved on another device.</summary>
    public const int HasMoved = 232;
    public const string TransferCategory = "server_transfer";

    static ErrorDialogManager Errors => Hub.ErrorDialogMan;

    public void OnGSError(GSError error)
    {
        PlatformLogger.Log(error);
        // Whoever has just left a server is no longer known there, and still has to hear from the platform about the arrival.
        // And where the game begins anew already, the next session must not end with the last one.
        if (!GsErrorHandler.CanShow())
            return;

        NetworkCoreEvents.TriggerGameSessionInvalidated();
        HalvaneServiceFactory.GetService<UserIdProvider>().Session = "";

        if (IsAppInitSection(SectionManager.Current))
        {
            Hub.App.RestartLogin();
            return;
        }

        var dialog = Errors.DefaultErrorMessageCreator.CreateMessage(error, []);
        dialog.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
        var hasMoved = error.Category == TransferCategory;
        dialog.CustomButtonRightKey = new GenericButtonContext { MainTextContext = new LocaleTextContext(hasMoved ? "has_moved_button" : "invalid_session_button", "utility") };
        if (hasMoved)
            dialog.TitleDecorMode = MessageBox.TitleDecorMode.Off;

        // Whatever else fails now, fails because of this.
        Errors.EnableDialogOverride(dialog);
        Errors.ShowOverride();
        Hub.App.ReloadWithReason(dialog);
    }
}
