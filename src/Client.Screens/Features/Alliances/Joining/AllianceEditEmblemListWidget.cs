namespace Vantro.Orvex.Alliances;

/// <summary>An emblem, by its number.</summary>
public class AllianceEditEmblemListWidget : Widget<int>
{
    [Stored] ImageSelector _emblemImage;

    protected override void SetWidgetData() => _emblemImage.SetIdentifierParams(m_context);
}
