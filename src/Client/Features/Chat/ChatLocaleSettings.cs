namespace Vantro.Orvex.Chat;

/// <summary>What the chat says by itself.</summary>
public class ChatLocaleSettings : SettingsAsset
{
    /// <summary>Stand in the list of talks: the last words of the player and of the other one.</summary>
    [Stored] public LocaleTextContext SelfMessageContext = new("chat_self_message", "chat");
    [Stored] public LocaleTextContext OthersMessageContext = new("shared_single_value", "shared_common");
    [Stored] public LocaleTextContext NoChatReplyContext = new("chat_preview_empty_case_no_messages", "chat");

    [Stored] public LocaleTextContext PlayerNameContext = new("shared_single_value", "shared_common");
    [Stored] public LocaleTextContext PlayerNameWithAllianceTagContext = new("chat_name_with_tag", "chat");

    /// <summary>Who speaks when the game itself does.</summary>
    [Stored] public LocaleTextContext AdminContext = new("chat_admin", "chat");

    /// <summary>Colour and name, colour and text; the second has the alliance's tag before the name.</summary>
    [Stored] public LocaleTextContext PreviewLineFormatContext = new("chat_preview_line_format", "chat");
    [Stored] public LocaleTextContext PreviewLineFormatWithAllianceContext = new("chat_preview_line_format_with_alliance", "chat");

    [Stored] public LocaleTextContext WarningTitleContext = new("chat_blocked_user_message_header", "chat");
    [Stored] public LocaleTextContext BlockedUserMessageContext = new("chat_blocked_user_message", "chat");
    [Stored] public LocaleTextContext TooManyLinesContext = new("chat_too_many_lines", "chat");
    [Stored] public LocaleTextContext BlockUserTitleContext = new("chat_block_user_title", "chat");
    [Stored] public LocaleTextContext ShouldBlockUserContext = new("chat_should_block_user", "chat");
    [Stored] public LocaleTextContext ReportUserTitleContext = new("chat_report_user_title", "chat");
    [Stored] public LocaleTextContext ReportUserDescriptionContext = new("chat_report_user_description", "chat");

    /// <summary>The names of the kinds of channel that have a tab, in their order.</summary>
    [Stored] public LocaleTextContext[] ChannelDisplayLocaleContexts = [new("chat_tab_global", "chat"), new("chat_tab_alliance", "chat"), new("chat_tab_private", "chat")];
}
