using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Chat;

/// <summary>Who has said what, as far as the label has room for it.</summary>
public class ChatPreviewMessageWidget : Widget<Message>
{
    /// <summary>Arabic letters have such tall lines that the label has room for one. Two fit when they stand closer together.</summary>
    const float ArabicLineSpacing = 0.66f;

    [Stored] Color _nameTextColor;
    [Stored] Color _messageTextColor;
    [Stored] TextLocalizer _text = null!;
    [Stored] ChatLocaleSettings _chatLocaleSettings = null!;

    protected override void SetWidgetData()
    {
        if (GetComponent<Label>() is { } label)
            label.LineSpacing = Fonts.Side < 0 ? ArabicLineSpacing : 1;
        var (name, words) = (Hex(_nameTextColor), Hex(_messageTextColor));
        var said = ChatManager.Instance.GetPreviewText(m_context, m_context.Text);
        var tag = m_context.SenderAlliance;
        _text.SetContext(m_context.IsAdmin || string.IsNullOrEmpty(tag)
            ? new LocaleTextContext(_chatLocaleSettings.PreviewLineFormatContext) { TextParameters = [name, NameOf(m_context), words, said] }
            : new LocaleTextContext(_chatLocaleSettings.PreviewLineFormatWithAllianceContext) { TextParameters = [name, PlainText.OfName(tag), NameOf(m_context), words, said] });
    }

    string NameOf(Message message) =>
        message.IsAdmin ? LocaleUtilities.Localize(_chatLocaleSettings.AdminContext, false, false) : message.SenderProfile?.Name ?? PlainText.OfName(message.SenderName ?? "");

    /// <summary>The colour without the sign "#", which stands in the text.</summary>
    static string Hex(Color colour) => colour.ToHex()[1..];
}
