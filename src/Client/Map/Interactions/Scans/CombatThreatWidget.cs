/*
 * Shows a fleet's threat on whichever of its four optional parts are present. The bound
 * CombatThreatContext is the only input: SetWidgetData reads it and passes ship count, power and
 * threat level on. ScanEngageWidget owns that context, changes it in place, then binds and
 * refreshes this widget.
 */
#nullable disable
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>A fleet's strength in a number, a word, a colour, and an icon for each ship.</summary>
public class CombatThreatWidget : Widget<CombatThreatContext>
{
    [Stored(Optional = true)] PrefabPopulator _shipIconPopulator;
    [Stored(Optional = true)] TextLocalizer _fleetStrengthTextLocaliser;
    [Stored(Optional = true)] TextLocalizer _threatLevelTextLocaliser;
    [Stored(Optional = true)] ColourSelector _threatColourSelector;

    protected override void SetWidgetData()
    {
        // The enum member's name serves as a lookup key, lower-cased for the text and as written
        // for the colour. Renaming a ThreatLevel member therefore changes both keys.
        var threat = m_context.ThreatLevel.ToString();
        // NumTargets is 0 when the fleet has no ship layout.
        if (_shipIconPopulator != null)
            _shipIconPopulator.Populate(m_context.NumTargets, false);
        if (_fleetStrengthTextLocaliser != null)
            _fleetStrengthTextLocaliser.SetTextParameters(m_context.TotalPower);
        if (_threatLevelTextLocaliser != null)
            _threatLevelTextLocaliser.SetIdentifierParams(threat.ToLowerInvariant());
        if (_threatColourSelector != null)
            _threatColourSelector.SetIdentifierParams(threat);
    }

    protected override void ClearWidgetData()
    {
        if (_shipIconPopulator != null)
            _shipIconPopulator.ClearElements();
        if (_fleetStrengthTextLocaliser != null)
            _fleetStrengthTextLocaliser.ClearIdentifierParams();
        if (_threatLevelTextLocaliser != null)
            _threatLevelTextLocaliser.ClearIdentifierParams();
        if (_threatColourSelector != null)
            _threatColourSelector.ClearIdentifierParams();
    }
}
