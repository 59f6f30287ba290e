namespace Vantro.Client.UI;

/// <summary>A mission couldn't be taken, dropped or claimed. The player needs no more than that.</summary>
public class MissionManagementErrorMessageCreator : IErrorMessageCreator
{
    const string TextCategory = "shared_common";

    public string Category => "mission";

    public MessageBoxContext CreateMessage(GSError error, object[]? data) => MessageBoxContext.Message(
        new LocaleTextContext("mission_management_error_title", TextCategory), new LocaleTextContext("mission_management_error_body", TextCategory));
}
