namespace Vantro.Orvex.Tournaments;

/// <summary>One way to earn points, and how many.</summary>
public class TournamentObjectiveCardWidget : Widget<TournamentObjectiveCardWidgetContext>
{
    [Stored] TextLocalizer _header = null!;
    [Stored] TextLocalizer _worth = null!;
    [Stored] ImageSelector _iconImage = null!;

    protected override void SetWidgetData()
    {
        var texts = TournamentLocaleSettings.SharedSettings;
        _iconImage.SetIdentifierParams(m_context.Icon);
        _header.SetContext(new LocaleTextContext(texts.GetScoringInfoTitle, "event") { IdentifierParameters = [m_context.Identifier, m_context.ConfigId] });
        _worth.SetContext(new LocaleTextContext(texts.GetScoringInfoTable, "event") { IdentifierParameters = [m_context.Identifier, m_context.ConfigId] });
    }
}
