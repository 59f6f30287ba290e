using System;

namespace Vantro.Orvex.Chat;

/// <param name="label">Its code.</param>
/// <param name="searchText">What the player has typed of it.</param>
public sealed class EmojiShortcodeButtonWidgetContext(string emoji, string label, string searchText)
{
    public string Emoji => emoji;
    public string Label => label;
    public string SearchText => searchText;
}

/// <summary>An emoji that the player may mean. What was typed is marked in its code.</summary>
public class EmojiShortcodeButtonWidget : Widget<EmojiShortcodeButtonWidgetContext>
{
    const string HighlightFormat = "<mark=#{0}>{1}</mark>";

    [Stored] Label _text;
    [Stored] Label _labelText;
    [Stored] Color _highlightColour = new(1, 1, 1, 0.2f);

    protected override void SetWidgetData()
    {
        var (code, typed) = (m_context.Label, m_context.SearchText);
        var place = code.IndexOf(typed, StringComparison.OrdinalIgnoreCase);
        _text.Text = m_context.Emoji;
        _labelText.Text = place < 0 ? code : code[..place] + string.Format(HighlightFormat, _highlightColour.ToHex()[1..], code.Substring(place, typed.Length)) + code[(place + typed.Length)..];
    }
}
