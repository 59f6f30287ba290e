namespace Vantro.Orvex.HUD;

/// <summary>News that are told by their text.</summary>
public class StandardToastWidget : ToastWidget
{
    public override bool Shows(ToastState state) => true;

    protected override void OnDidBindContext()
    {
        if (m_context.TextLocaleTextContext is { } text)
            Show(m_context.TextParameters.Length == 0 ? text : new LocaleTextContext(text) { TextParameters = m_context.TextParameters }, m_context.SecondaryTextLocaleTextContext,
                m_context.IconIdentifier, m_context.Picture);
    }
}
