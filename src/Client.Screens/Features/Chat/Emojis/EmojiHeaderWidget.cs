/*
 * Carries a localized group name from the emoji list's header entry to the text that shows it
 * above the group.
 */
namespace Vantro.Orvex.Chat;

public sealed class EmojiHeaderWidgetContext(LocaleTextContext textContext)
{
    public LocaleTextContext TextContext => textContext;
}

/// <summary>What a group of emoji is called.</summary>
public class EmojiHeaderWidget : Widget<EmojiHeaderWidgetContext>
{
    [Stored] TextLocalizer _headerText;

    protected override void SetWidgetData() => _headerText.SetContext(m_context.TextContext);
}
