namespace Vantro.Client.UI;

/// <summary>
/// Why an invitation to an alliance can't be taken. One to an alliance that is gone leaves the player's list; the alliance comes as
/// the first piece of data.
/// </summary>
public class AllianceInviteErrorMessageCreator : IErrorMessageCreator
{
    const int Full = 3;
    const int Deleted = 5;
    const string TextCategory = "alliances";

    public string Category => "alliance";

    public MessageBoxContext CreateMessage(GSError error, object[]? data)
    {
        if (error.Code is not (Full or Deleted))
            return Hub.ErrorDialogMan.DefaultErrorMessageCreator.CreateMessage(error, data);

        var context = MessageBoxContext.Message(new LocaleTextContext("alliances_invite_error_title", TextCategory),
            new LocaleTextContext(error.Code == Full ? "alliances_invite_error_full_body" : "alliances_invite_error_deleted_body", TextCategory));
        if (error.Code == Deleted && data is [AllianceProfile alliance, ..])
            context.OnSelection = _ => AllianceManager.Instance.RemoveInvite(alliance);
        return context;
    }
}
