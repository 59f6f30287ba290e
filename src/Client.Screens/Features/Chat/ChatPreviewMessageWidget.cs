using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Chat;

/// <summary>Who has said what, as far as the label has room for it.</summary>
public class ChatPreviewMessageWidget : Widget<Message>
{
    // These letters have such tall lines that the label has room for one. Two fit when they stand closer together.
    const float ArabicLineSpacing = 0.66f;
    const float HebrewLineSpacing = 0.85f;

    [Stored] Color _nameTextColor;
    [Stored] Color _messageTextColor;
    [Stored] TextLocalizer _text;
    [Stored] ChatLocaleSettings _chatLocaleSettings;

    protected override void SetWidgetData()
    {
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
        Show();
    }

    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles)
    {
        if (profiles.Any(profile => profile.UserId == m_context.SenderId))
            Show();
    }

    void Show()
    {
        var (name, words) = (Hex(_nameTextColor), Hex(_messageTextColor));
        var said = ChatManager.Instance.GetPreviewText(m_context, m_context.Text);
        if (GetComponent<Label>() is { } label)
            label.LineSpacing = LineSpacingOf(NameOf(m_context) + said);
        // The line may have come before its author's profile.
        var tag = m_context.SenderProfile is { IsFetched: true, IsLocalPlayer: false } sender ? sender.Tag : m_context.SenderAlliance;
        _text.SetContext(m_context.IsAdmin || string.IsNullOrEmpty(tag)
            ? new LocaleTextContext(_chatLocaleSettings.PreviewLineFormatContext) { TextParameters = [name, NameOf(m_context), words, new Verbatim(said)] }
            : new LocaleTextContext(_chatLocaleSettings.PreviewLineFormatWithAllianceContext) { TextParameters = [name, PlainText.OfName(tag), NameOf(m_context), words, new Verbatim(said)] });
    }

    static float LineSpacingOf(string text) => text.Any(static letter => letter is >= '\u0600' and <= '\u06FF') ? ArabicLineSpacing
        : text.Any(static letter => letter is >= '\u0590' and < '\u0600') ? HebrewLineSpacing : 1;

    string NameOf(Message message) =>
        message.IsAdmin ? LocaleUtilities.Localize(_chatLocaleSettings.AdminContext, false, false) : message.SenderProfile?.Name ?? PlainText.OfName(message.SenderName ?? "");

    /// <summary>The colour without the sign "#", which stands in the text.</summary>
    static string Hex(Color colour) => colour.ToHex()[1..];
}
