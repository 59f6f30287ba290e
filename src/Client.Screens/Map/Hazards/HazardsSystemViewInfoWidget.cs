using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.HUD;
using Vantro.Orvex.ObjectViewer;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>How a system harms ships and what the chosen one withstands of it. A click on it explains the sum.</summary>
public class HazardsSystemViewInfoWidget : Widget<HazardGalaxyViewContext>
{
    [Stored(Optional = true)] TextLocalizer? _hazardMitigationTextLocalizer;
    [Stored(Optional = true)] TextLocalizer? _hazardStrengthTextLocalizer;
    [Stored(Optional = true)] TextLocalizer? _hazardLevelTextLocalizer;
    [Stored(Optional = true)] HazardLocaleSettings? _hazardLocaleSettings;
    [Stored(Optional = true)] TooltipTrigger? _hazardTooltip;

    public void UpdateSelectedShip(FleetPlayerData? selectedShip)
    {
        if (m_context != null)
            m_context.SelectedShip = selectedShip;
    }

    protected override void SetWidgetData()
    {
        UpdateHazardLevel();
        UpdateHazardStrength();
        UpdateShipHazardMitigationStat(m_context.SelectedShip);
        UpdateHazardTooltip(m_context.SelectedShip);
    }

    void UpdateHazardLevel()
    {
        if (_hazardLevelTextLocalizer != null)
            _hazardLevelTextLocalizer.SetTextParameters(m_context.GalaxyNode.HazardLevel);
    }

    void UpdateHazardStrength()
    {
        if (_hazardStrengthTextLocalizer != null && m_context.GetHazardStrength() is >= 0 and var strength)
            _hazardStrengthTextLocalizer.SetTextParameters(strength);
    }

    void UpdateShipHazardMitigationStat(FleetPlayerData? fleet)
    {
        if (_hazardMitigationTextLocalizer != null && fleet != null)
            _hazardMitigationTextLocalizer.SetTextParameters(m_context.GetTotalShipHazardMitigation(fleet));
    }

    void UpdateHazardTooltip(FleetPlayerData? fleet)
    {
        if (fleet == null || _hazardTooltip == null || m_context.HazardSpec is not { } hazard)
            return;

        _hazardTooltip.IsInteractable = _hazardLocaleSettings != null && fleet.GetStat(StatType.HazardBaseMitigation) != null && m_context.GetHazardStrength() >= 0;
        if (!_hazardTooltip.IsInteractable || _hazardLocaleSettings == null)
            return;

        if (_hazardLocaleSettings.GetHazardTextContextByType(hazard, false) is { } header)
        {
            header.TextParameters = [m_context.GalaxyNode.HazardLevel];
            _hazardTooltip.Header = header;
        }

        var description = _hazardLocaleSettings.HazardDetailedExplanation;
        description.TextParameters =
        [
            hazard.BaseDamage, hazard.Rate, m_context.GalaxyNode.HazardLevel, _hazardLocaleSettings.GetHazardTextContextByType(hazard, true), m_context.GetHazardStrength(),
            m_context.GetShipBaseHazardMitigation(fleet), m_context.GetHazardTypeMitigation(fleet)
        ];
        _hazardTooltip.Description = description;
    }
}
