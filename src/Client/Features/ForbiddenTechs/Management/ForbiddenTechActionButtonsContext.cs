/*
 * Keeps the state of the action button, the reason shown in its tooltip, and the price of removal,
 * and flags each one separately for observers. The state and tooltip are decided by the caller and
 * only compared and stored here; the price is added up here from two parts.
 */
namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What the button that builds techs into ships does now, what that costs, and what is in its way.</summary>
public class ForbiddenTechActionButtonsContext : IReactiveObservable
{
    ResourceData? _removalCostData;

    public static class DirtyFlagConsts
    {
        /// <summary>
        /// The values are single bits, so that several can be set at once; a further one would be
        /// 8.
        /// </summary>
        public const int ActionButtonsState = 1;
        public const int TooltipState = 2;
        public const int RemovalCost = 4;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public ForbiddenTechActionButtonsState ForbiddenTechActionButtonsState { get; private set; } = ForbiddenTechActionButtonsState.None;
    public ForbiddenTechActionButtonTooltipState ForbiddenTechActionButtonTooltipState { get; private set; } = ForbiddenTechActionButtonTooltipState.None;

    /// <summary>Null when it is free.</summary>
    public ResourceData? GetRemovalCostData() => _removalCostData;

    public void UpdateContext(ForbiddenTechActionButtonsState state, ForbiddenTechActionButtonTooltipState tooltipState)
    {
        UpdateActionButtonsState(state);
        UpdateActionButtonsTooltipState(tooltipState);
    }

    public void UpdateActionButtonsState(ForbiddenTechActionButtonsState state)
    {
        // An unchanged value sets no flag, so observers aren't told for nothing.
        if (state == ForbiddenTechActionButtonsState)
            return;
        ForbiddenTechActionButtonsState = state;
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.ActionButtonsState);
    }

    public void UpdateActionButtonsTooltipState(ForbiddenTechActionButtonTooltipState tooltipState)
    {
        if (tooltipState == ForbiddenTechActionButtonTooltipState)
            return;
        ForbiddenTechActionButtonTooltipState = tooltipState;
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.TooltipState);
    }

    /// <summary>Adds up both prices. All techs are taken out for the same resource.</summary>
    public void UpdateRemovalResourceCostData(ResourceData? ofSelectedTech, ResourceData? ofTechInShip, bool isSelectedTechInShip)
    {
        // Both arguments would then be the price of the same tech, and it would count twice.
        if (isSelectedTechInShip)
            ofTechInShip = null;
        var amount = (ofSelectedTech?.Amount ?? 0) + (ofTechInShip?.Amount ?? 0);
        // An amount other than 0 means at least one price is there, so the "!" holds. Prices of 30
        // and 20 give 50; with the selected tech in the ship, just its own 30.
        _removalCostData = amount == 0 ? null : new ResourceData((ofTechInShip ?? ofSelectedTech)!.Spec, amount);
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.RemovalCost);
    }
}
