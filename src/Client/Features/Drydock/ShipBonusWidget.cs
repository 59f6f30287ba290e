/*
 * Fills a text, an icon and a tooltip from one bonus. Show spreads a list over ready-made widgets,
 * binding those that have a bonus and hiding the rest. Binding shows the widget and writes its
 * data, and clearing hides it and switches the tooltip off.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Ships;

/// <summary>What a ship is good at, with a tooltip that says it in full.</summary>
public class ShipBonusWidget : Widget<BuffData>
{
    [Stored] TextLocalizer _descriptionText;
    [Stored] ImageSelector _iconImageSelector;
    [Stored] TooltipTrigger _toolTip;

    object Amount => m_context.RankedType == BuffRankedValueType.Chance ? m_context.Chance : m_context.Value;

    /// <summary>Shows one bonus after the other, as far as there are widgets.</summary>
    public static void Show(IReadOnlyList<ShipBonusWidget?> widgets, IReadOnlyList<IBuffData> bonuses)
    {
        for (var i = 0; i < widgets.Count; i++)
        {
            // A bonus that is no BuffData hides its widget too, and later ones don't move up. With
            // three widgets and two bonuses the third is hidden; surplus bonuses aren't shown.
            var bonus = i < bonuses.Count ? bonuses[i] as BuffData : null;
            widgets[i].SetShown(bonus != null);
            if (bonus != null)
                widgets[i].Present(null, bonus);
        }
    }

    protected override void OnDidBindContext()
    {
        this.SetShown(true);
        SetWidgetData();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _descriptionText.SetIdentifierParams(m_context.LocaId);
        _descriptionText.SetTextParameters(Amount);

        _iconImageSelector.SetIdentifierParams(m_context.ArtId);
        _toolTip.Enabled = true;
        // The text and icon are set by now, so a tooltip without a description skips only the
        // lines below.
        if (_toolTip.Description is not { } description)
            return;
        (description.IdentifierParameters, description.TextParameters) = ([m_context.LocaId], [Amount]);
        description.EnableForceCommasOverride(m_context.RankedType != BuffRankedValueType.Chance, false);
    }

    protected override void ClearWidgetData()
    {
        this.SetShown(false);
        _toolTip.Enabled = false;
    }
}
