namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>How the button looks for each thing that it does, and what it says when it can't.</summary>
public class ForbiddenTechActionButtonsSetup : SettingsAsset
{
    [Stored] GenericButtonContext _acquireContext = new();
    [Stored] GenericButtonContext _equipNoCostContext = new();
    [Stored] GenericButtonContext _equipWithCostContext = new();
    [Stored] GenericButtonContext _unequipContext = new();
    [Stored] GenericButtonContext _swapContext = new();

    /// <summary>Says this while what sells the pieces isn't open yet.</summary>
    [Stored] LocaleTextContext _acquireElsewhereTooltipContext = new();
    [Stored] LocaleTextContext _equipShipNotDockedTooltipContext = new();
    [Stored] LocaleTextContext _equipFTSlotLockedTooltipContext = new();
    [Stored] LocaleTextContext _unequipSlotNotDockedTooltipContext = new();
    [Stored] LocaleTextContext _swapShipNotDockedTooltipContext = new();
    [Stored] LocaleTextContext _shipDamagedTooltipContext = new();

    public LocaleTextContext AcquireElsewhereTooltipContext => _acquireElsewhereTooltipContext;

    /// <param name="isCenterButton">There is nothing else to do with the tech.</param>
    public GenericButtonContext? GetButtonContext(ForbiddenTechActionButtonsState state, out bool isCenterButton)
    {
        isCenterButton = state == ForbiddenTechActionButtonsState.Acquire;
        return state switch
        {
            ForbiddenTechActionButtonsState.Acquire => _acquireContext,
            ForbiddenTechActionButtonsState.EquipNoCost => _equipNoCostContext,
            ForbiddenTechActionButtonsState.EquipWithCost => _equipWithCostContext,
            ForbiddenTechActionButtonsState.Unequip => _unequipContext,
            ForbiddenTechActionButtonsState.Swap => _swapContext,
            _ => null
        };
    }

    public LocaleTextContext? GetTooltipContext(ForbiddenTechActionButtonTooltipState tooltipState) => tooltipState switch
    {
        ForbiddenTechActionButtonTooltipState.EquipShipNotDocked => _equipShipNotDockedTooltipContext,
        ForbiddenTechActionButtonTooltipState.EquipFTSlotLocked => _equipFTSlotLockedTooltipContext,
        ForbiddenTechActionButtonTooltipState.UnequipSlotNotDocked => _unequipSlotNotDockedTooltipContext,
        ForbiddenTechActionButtonTooltipState.SwapShipNotDocked => _swapShipNotDockedTooltipContext,
        ForbiddenTechActionButtonTooltipState.ShipDamaged => _shipDamagedTooltipContext,
        _ => null
    };
}
