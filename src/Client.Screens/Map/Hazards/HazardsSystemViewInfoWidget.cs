namespace Vantro.Orvex.Navigation.UI;

/// <summary>How a system harms ships and what the chosen one withstands of it. A click on it explains the sum.</summary>
public class HazardsSystemViewInfoWidget : Widget<HazardGalaxyViewContext>
{
    [Stored] TextLocalizer _hazardMitigationTextLocalizer;
    [Stored] TextLocalizer _hazardStrengthTextLocalizer;
    [Stored] TextLocalizer _hazardLevelTextLocalizer;
    [Stored] HazardLocaleSettings _hazardLocaleSettings;
    [Stored] TooltipTrigger _hazardTooltip;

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

    void UpdateHazardLevel() => _hazardLevelTextLocalizer.SetTextParameters(m_context.GalaxyNode.HazardLevel);

    void UpdateHazardStrength()
    {
        if (m_context.GetHazardStrength() is >= 0 and var strength)
            _hazardStrengthTextLocalizer.SetTextParameters(strength);
    }

    void UpdateShipHazardMitigationStat(FleetPlayerData? fleet)
    {
        if (fleet != null)
            _hazardMitigationTextLocalizer.SetTextParameters(m_context.GetTotalShipHazardMitigation(fleet));
    }

    void UpdateHazardTooltip(FleetPlayerData? fleet)
    {
        if (fleet == null || m_context.HazardSpec is not { } hazard)
            return;

        _hazardTooltip.IsInteractable = fleet.GetStat(StatType.HazardBaseMitigation) != null && m_context.GetHazardStrength() >= 0;
        if (!_hazardTooltip.IsInteractable)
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
            m_context.GetShipBaseHazardMitigation(fleet), m_context.GetHazardTypeMitigation(fleet),
            hazard.BaseDamage * m_context.GetHazardStrength()
        ];
        _hazardTooltip.Description = description;
    }
}
