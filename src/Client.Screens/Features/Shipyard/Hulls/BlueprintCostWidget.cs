namespace Vantro.Orvex.ShipConstruction;

/// <summary>How many parts of a hull's plan the player has, of how many. Blueprints are kept, schematics are used up by each ship.</summary>
public class BlueprintCostWidget : Widget<InventoryItem>
{
    [Stored(Optional = true)] TextLocalizer? _titleText;

    /// <summary>Gets the blueprint's number.</summary>
    [Stored(Optional = true)] TextLocalizer? _unlockRequirement;
    [Stored] ProgressBarWidget _blueprintsBar;
    [Stored(Optional = true)] TooltipTrigger? _tooltipTriggerSchematics;
    [Stored(Optional = true)] TooltipTrigger? _tooltipTriggerBlueprints;
    [Stored] bool _enableTooltipWhenComplete = true;
    [Stored(Optional = true)] LocaleTextContext? _blueprintContext;
    [Stored(Optional = true)] LocaleTextContext? _schematicContext;

    ProgressData? _parts;

    bool IsSchematic => m_context.BlueprintSpec?.IsConsumable == true;
    long Owned => System.Math.Max(0, m_context.Amount);

    protected override void OnDidBindContext()
    {
        _parts = new ProgressData(Owned, m_context.BlueprintSpec?.PartsNeeded ?? 0);
        _blueprintsBar.Present(DataProvider, _parts);
    }

    protected override void OnAboutToReleaseContext() => _blueprintsBar.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (_parts != null)
        {
            _parts.CurrentValue = Owned;
            _blueprintsBar.RefreshAppearance();
        }

        if (_unlockRequirement != null)
            _unlockRequirement.SetIdentifierParams(m_context.BlueprintSpec?.IdRefs?.LocaId ?? 0);
        if (_titleText != null && (IsSchematic ? _schematicContext : _blueprintContext) is { } title)
            _titleText.SetContext(title);
        if (_tooltipTriggerBlueprints == null || _tooltipTriggerSchematics == null)
            return;

        var isTold = _enableTooltipWhenComplete || m_context.BlueprintSpec is { } spec && m_context.Amount < spec.PartsNeeded;
        _tooltipTriggerBlueprints.Enabled = isTold && !IsSchematic;
        _tooltipTriggerSchematics.Enabled = isTold && IsSchematic;
    }

    protected override void ClearWidgetData()
    {
        if (_tooltipTriggerSchematics != null)
            _tooltipTriggerSchematics.Enabled = false;
    }
}
