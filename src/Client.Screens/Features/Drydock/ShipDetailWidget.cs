namespace Vantro.Orvex.Ships;

/// <summary>A fleet in its drydock: its level, what it is good at, what it carries, and whose system it is in.</summary>
public class ShipDetailWidget : Widget<FleetPlayerData>
{
    static readonly int ForbiddenTechUnlocked = NameHash.Of("ForbiddenTechUnlocked");

    [Stored] SystemFactionInformationWidget _systemFactionInformationWidget;
    [Stored] ShipBonusWidget _shipBonusWidget;
    [Stored(Optional = true)] TextLocalizer? _shipLevelWidget;
    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Gone until the ship can have one.</summary>
    [Stored] ForbiddenTechSlotWidget _forbiddenTechSlot;
    [Stored] ForbiddenTechSubtypeBarWidget _forbiddenTechBar;

    protected override void OnDidBindContext()
    {
        _animator.SetBoolSafe(ForbiddenTechUnlocked, ForbiddenTechManager.Instance.IsForbiddenTechFeatureUnlocked);
        _systemFactionInformationWidget.Present(DataProvider, m_context.LocationData);
        _shipBonusWidget.Present(DataProvider, m_context.HasShip ? m_context.Ship.ShipBonus : null);
        ForbiddenTechManager.Instance.ResolveReferences(m_context);
        var slot = ForbiddenTechSlotContext.CreateContext(m_context.Ship, m_context.UiOrderIndex);
        // A place that the player can't pay for yet is locked, too, but says what it takes.
        var isTierTooLow = m_context.Ship?.Tier < m_context.Ship?.ForbiddenTechSlotsTierRequirement?[0];
        _forbiddenTechSlot.SetShown(slot.State != ForbiddenTechSlotState.Hidden && (slot.State != ForbiddenTechSlotState.Locked || !isTierTooLow));
        _forbiddenTechSlot.Present(DataProvider, slot);
        _forbiddenTechBar.Present(DataProvider, slot);
    }

    protected override void OnAboutToReleaseContext()
    {
        _systemFactionInformationWidget.Drop();
        _shipBonusWidget.Drop();
        _forbiddenTechSlot.Drop();
        _forbiddenTechBar.Drop();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (_shipLevelWidget != null)
            _shipLevelWidget.SetTextParameters((long)m_context.Level, (long)m_context.MaxLevel);
    }
}
