namespace Vantro.Client.UI;

/// <summary>What went wrong with the mission that the player is on. The mission comes as the first piece of data.</summary>
public class ActiveMissionErrorMessageCreator : IErrorMessageCreator
{
    const string TextCategory = "missions";

    public string Category => "active_mission";

    public MessageBoxContext CreateMessage(GSError error, object[]? data)
    {
        var context = MessageBoxContext.Message(Text("mission_active_error_title_{0}", error), Text("mission_active_error_body_{0}", error));
        if (data is [IMission mission, ..])
            context.TitleContext.TextParameters = [NameOf(mission)];
        return context;
    }

    static LocaleTextContext Text(string identifier, GSError error) =>
        new(identifier, TextCategory) { OverrideBaseIdentifier = true, IdentifierParameters = [error.Code] };

    static string NameOf(IMission mission) =>
        LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [mission.Metadata?.MissionIdRefs?.LocaId] }, false, false);
}
