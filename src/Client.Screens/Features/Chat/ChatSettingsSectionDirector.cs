namespace Orvex.Chat.Scripts.Directors;

/// <summary>What the player can set about the chat, in the screen of all settings.</summary>
public class ChatSettingsSectionDirector : SectionDirectorLoadAndShow
{
    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var settings = new SettingsContext("chat_settings_title", "chat");
        settings.AddSectionSwitch("chat_blocked_players_category", SectionID.Chat_Block);
        return settings;
    }
}
