namespace Vantro.Orvex.Chat;

public sealed class EmojiButtonWidgetContext(string emoji)
{
    public string Emoji => emoji;
}

/// <summary>An emoji in the list of all.</summary>
public class EmojiButtonWidget : Widget<EmojiButtonWidgetContext>
{
    [Stored] Label _text;

    protected override void SetWidgetData() => _text.Text = m_context.Emoji;
}
