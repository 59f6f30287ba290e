/*
 * Generates one item per seat and switches between a bound and an unbound look, depending on
 * whether anybody is aboard. Binding checks the ship and its hull first, then hooks up the popup
 * button and fills the widget. SetWidgetData has the context recount itself, and the list,
 * tooltip, button and look all follow from that count.
 */
namespace Vantro.Orvex.Officers;

/// <summary>A place for each seat of a ship, with what its officer does there.</summary>
public class OfficerAbilityGroupWidget : Widget<OfficerAbilityGroupContext>
{
    const int LogGroup = (int)OrvexLogGroups.Officers;

    [Stored] StaticListContainer _officerAbilityWidgetsContainer;
    [Stored(Optional = true)] SceneObject? _boundState;

    /// <summary>Shown while nobody is aboard.</summary>
    [Stored(Optional = true)] SceneObject? _unboundState;

    /// <summary>Explains what a crew below deck is good for, until there is one.</summary>
    [Stored(Optional = true)] SceneObject? _tooltipHolder;

    /// <summary>Lists what the crew below deck does.</summary>
    [Stored(Optional = true)] GenericButtonWidget? _popupButton;

    protected override void OnDidBindContext()
    {
        if (m_context.Ship is not { } ship)
        {
            SetUnboundState(true);
            return;
        }

        // StateOf reads CrewSlots.Count without a null check, so a hull without slots is logged
        // and this method stops before it fills the list.
        if (ship.Hull?.CrewSlots == null)
        {
            Debug.LogErrorFormat(LogGroup, "Invalid Ship.Hull or Ship.Hull.CrewSlots used as context on {0} :: Ship Id {1}", Name, ship.HullId);
            return;
        }

        OnClick(_popupButton, OnPopupButtonClicked);
        SetWidgetData();
    }

    protected override void OnAboutToReleaseContext()
    {
        _officerAbilityWidgetsContainer.ClearContents();
        if (_tooltipHolder != null)
            _tooltipHolder.SetActive(false);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        // Has to come first: everything read from the context below is only as fresh as this call.
        m_context.Update();
        _officerAbilityWidgetsContainer.ClearAndGenerateContents(null, m_context.AbilityItemContexts);
        // Tooltip and popup button are opposites: one ability below deck is enough to swap the
        // first for the second.
        if (_tooltipHolder != null)
            _tooltipHolder.SetActive(!m_context.HasActiveBelowDeckAbilities);
        if (_popupButton != null)
            _popupButton.SceneObject.SetActive(m_context.HasActiveBelowDeckAbilities);
        SetUnboundState(!m_context.HasOfficers);
    }

    void SetUnboundState(bool isUnbound)
    {
        if (_boundState != null)
            _boundState.SetActive(!isUnbound);
        if (_unboundState != null)
            _unboundState.SetActive(isUnbound);
    }

    void OnPopupButtonClicked()
    {
        // The popup is handed the context's own list, which a later Update clears and refills.
        if (m_context.HasActiveBelowDeckAbilities)
            Popups.ShowBelowDeckAbilitiesPopup(m_context.BelowDeckAbilities);
    }
}
