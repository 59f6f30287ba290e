namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>The button that builds techs into ships. While it can't, a click on it tells why.</summary>
public class ForbiddenTechActionButtonsWidget : Widget<ForbiddenTechActionButtonsContext>
{
    static readonly int IsCenterButton = NameHash.Of("IsCenterButton");

    [Stored(Optional = true)] Animator? _animator;
    [Stored] ForbiddenTechActionButtonsSetup _setup;
    [Stored] GenericButtonWidget _rightButton;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var button = _setup.GetButtonContext(m_context.ForbiddenTechActionButtonsState, out var isCenterButton);
        _rightButton.SetShown(button != null);
        _animator.SetIntegerSafe(IsCenterButton, isCenterButton ? 1 : 0);
        if (button == null)
            return;

        // Pieces also come from elsewhere.
        var isShut = m_context.ForbiddenTechActionButtonsState == ForbiddenTechActionButtonsState.Acquire && !SectionSceneChangeController.IsOpen(SectionID.Shop_Refining_List);
        var cost = m_context.GetRemovalCostData();
        button.ResourceData = cost;
        button.LayoutType = cost == null ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndCost;
        button.Interactable = !isShut && m_context.ForbiddenTechActionButtonTooltipState == ForbiddenTechActionButtonTooltipState.None;
        _rightButton.BindDataContext(null, button);
        _rightButton.OverrideResourceContext(cost);
        _rightButton.RefreshAppearance();
        _rightButton.SetOffReason(isShut ? _setup.AcquireElsewhereTooltipContext : _setup.GetTooltipContext(m_context.ForbiddenTechActionButtonTooltipState));
    }
}
