namespace Vantro.Orvex.Factions;

/// <summary>The tab of a faction: its sign, its name, and how it sees the player.</summary>
public class FactionTabWidget : Widget<GenericButtonContext>
{
    [Stored] ImageSelector _icon;
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _standing;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _icon.Identifier = m_context.ActionIconIdentifier;
        _name.SetContext(m_context.MainTextContext);
        _standing.SetContext(m_context.AdditionalTextContext);
    }
}
