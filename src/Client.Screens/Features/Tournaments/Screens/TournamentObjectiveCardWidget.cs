namespace Vantro.Orvex.Tournaments;

/// <summary>One way to earn points, and how many.</summary>
public class TournamentObjectiveCardWidget : Widget<TournamentObjectiveCardWidgetContext>
{
    [Stored] TextLocalizer _header;
    [Stored] TextLocalizer _worth;
    [Stored] ImageSelector _iconImage;

    protected override void SetWidgetData()
    {
        var texts = TournamentLocaleSettings.SharedSettings;
        _iconImage.SetIdentifierParams(m_context.Icon);
        _header.SetContext(new LocaleTextContext(texts.GetScoringInfoTitle, "event") { IdentifierParameters = [m_context.Identifier, m_context.ConfigId] });
        _worth.SetContext(new LocaleTextContext(texts.GetScoringInfoTable, "event") { IdentifierParameters = [m_context.Identifier, m_context.ConfigId] });
    }
}
