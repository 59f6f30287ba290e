using System.Numerics;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What a ship carries, and what that is good at, in a line.</summary>
public class ForbiddenTechSubtypeBarWidget : Widget<ForbiddenTechSlotContext>
{
    static readonly int IsEquipped = NameHash.Of("IsEquipped");

    [Stored(Optional = true)] Animator? _animator;
    [Stored] TextLocalizer _forbiddenTechName;
    [Stored(Optional = true)] TextLocalizer? _forbiddenTechSubtypeName;
    [Stored(Optional = true)] ImageSelector? _subtypeIcon;
    [Stored(Optional = true)] ForbiddenTechItemTooltipWidget? _itemTooltipWidget;
    [Stored(Optional = true)] Button? _tooltipTriggerButton;
    [Stored(Optional = true)] TooltipWidget? _itemTooltip;
    [Stored(Optional = true)] RectTransform? _itemTooltipAnchor;

    /// <summary>Heard by whoever shows the tooltips of bars that have none of their own. Gets the place on the screen that it should point at.</summary>
    public static HubEvent<ForbiddenTech, Vector3> InfoTooltipClickedEvent;

    protected override void OnDidBindContext() => OnClick(_tooltipTriggerButton, OnTooltipClicked);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetBoolSafe(IsEquipped, m_context.State == ForbiddenTechSlotState.Equipped);
        if (m_context.ForbiddenTech?.ForbiddenTechSpec is not { } spec)
            return;
        _forbiddenTechName.SetIdentifierParams(spec.IdRefs.LocaId);
        if (_forbiddenTechSubtypeName != null)
            _forbiddenTechSubtypeName.SetIdentifierParams((int)spec.Subtype);
        if (_subtypeIcon != null)
            _subtypeIcon.SetIdentifierParams((int)spec.Subtype);
    }

    void OnTooltipClicked()
    {
        if (m_context?.ForbiddenTech is not { } tech)
            return;
        var place = (_itemTooltipAnchor != null ? _itemTooltipAnchor : CachedRect).Position;
        if (_itemTooltipWidget == null)
            InfoTooltipClickedEvent.Raise(tech, place);
        else
            _itemTooltipWidget.ShowAt(tech, _itemTooltip, place);
    }
}
