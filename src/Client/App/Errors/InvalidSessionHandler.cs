#nullable disable
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Client.Core;

/// <summary>The server no longer knows the session: nothing more is sent, and the player goes back to the login.</summary>
public class InvalidSessionHandler : IGSErrorHandler
{
    public void OnGSError(GSError error)
    {
        PlatformLogger.Log(error);
        // Whoever has just left a server is no longer known there, and still has to hear from the platform that he has arrived.
        if (GsErrorHandler.IsOnTheWayTo(SectionID.ServerTransferProgress))
            return;

        NetworkCoreEvents.TriggerGameSessionInvalidated();
        if (!GsErrorHandler.CanShow())
            return;

        if (IsAppInitSection(Hub.SectionManager.CurrentSection))
        {
            Hub.App.RestartLogin();
            return;
        }

        var dialog = Hub.ErrorDialogMan.DefaultErrorMessageCreator.CreateMessage(error, null);
        dialog.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
        dialog.CustomButtonRightKey = new GenericButtonContext { MainTextContext = new LocaleTextContext("invalid_session_button", "utility") };

        // Whatever else fails now, fails because of this.
        Hub.ErrorDialogMan.EnableDialogOverride(dialog);
        Hub.ErrorDialogMan.ShowOverride();
        Hub.App.ReloadWithReason(dialog);
    }
}
