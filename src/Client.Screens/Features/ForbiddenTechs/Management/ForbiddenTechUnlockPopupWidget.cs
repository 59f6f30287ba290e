/*
 * Presents one of three faces for the first tech slot of the bound ship: tier too low, resources
 * short, or ready to unlock. GetPopupState picks the face from the ship's tier and slot cost;
 * SetWidgetData fills the parts that face uses and then gives the same number to the animator. The
 * unlock button buys nothing by itself: it raises an event and hands over Hide, so the listener
 * decides when the popup closes. Fleet changes while it is bound touch nothing but whether that
 * button can be pressed.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Sells a ship's place for a tech, or tells why it can't be had yet.</summary>
public class ForbiddenTechUnlockPopupWidget : Widget<Ship>
{
    static readonly int State = NameHash.Of("State");

    [Stored] Animator _animator;
    [Stored] VisibilityController _visibilityController;
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _bodyMessage;
    [Stored] TextLocalizer _resourceName;
    [Stored] TextLocalizer _resourceCostAmount;
    [Stored] ImageSelector _imageSelector;
    [Stored] GenericButtonWidget _closeButton;
    [Stored] GenericButtonWidget _unlockButton;
    [Stored] GenericButtonWidget _okButton;
    [Stored] GenericButtonWidget _cancelButton;
    [Stored] GenericButtonWidget _storeButton;
    [Stored(Optional = true)] ResourceCostWidget? _unlockCostWidget;
    [Stored] LocaleTextContext _unlockTitleContext = null!;
    [Stored] LocaleTextContext _unlockBodyContext = null!;
    [Stored] LocaleTextContext _tierTooLowTitleContext = null!;
    [Stored] LocaleTextContext _tierTooLowBodyContext = null!;
    [Stored] LocaleTextContext _insufficientResourcesTitleContext = null!;

    /// <summary>Gets what closes the popup.</summary>
    public HubEvent<Action> SlotUnlockRequestedEvent;

    /// <summary>
    /// The animator gets these as numbers, 0 to 2 in this order, so a new or moved value has to be
    /// matched in its controller.
    /// </summary>
    public enum PopupState
    {
        ShipTierTooLow, InsufficientResources, Unlock
    }

    (GenericButtonWidget? Button, Action OnClick)[] Buttons => [(_closeButton, Hide), (_okButton, Hide), (_cancelButton, Hide), (_storeButton, OnStoreClicked), (_unlockButton, OnUnlockClicked)];

    /// <summary>
    /// Tier goes before cost, so a ship that fails both is told about its tier. With a requirement
    /// of 5, tier 4 gives ShipTierTooLow, while tier 5 goes on to the cost. Without a list of
    /// requirements the comparison is false and the cost decides; without a list of costs the
    /// answer is InsufficientResources.
    /// </summary>
    public PopupState GetPopupState() =>
        m_context.Tier < m_context.ForbiddenTechSlotsTierRequirement?[0] ? PopupState.ShipTierTooLow
        : m_context.ForbiddenTechSlotCosts?[0].CanAfford == true ? PopupState.Unlock
        : PopupState.InsufficientResources;

    protected override void OnDidBindContext()
    {
        foreach (var (button, onClick) in Buttons)
            OnClick(button, onClick);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnFleetsChanged);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        // Needs a first cost with a known owned amount. Without it the texts, the buttons and the
        // animator keep what they had. Later costs in the list are ignored.
        if (m_context.ForbiddenTechSlotCosts is not [{ Owned: { } owned } price, ..])
            return;
        var state = GetPopupState();
        if (state == PopupState.ShipTierTooLow)
        {
            Say(_title, _tierTooLowTitleContext);
            // The tier goes into a new context built from the stored one, so the stored one gets
            // no number of its own.
            Say(_bodyMessage, new LocaleTextContext(_tierTooLowBodyContext) { TextParameters = [m_context.ForbiddenTechSlotsTierRequirement?[0] ?? 0] });
        }
        else if (state == PopupState.InsufficientResources)
        {
            Say(_title, _insufficientResourcesTitleContext);
            _resourceName.SetIdentifierParams(price.Spec.IdRefs.LocaId);
            _resourceCostAmount.SetTextParameters(owned.Amount, price.Cost.Amount);
            _imageSelector.SetIdentifierParams(price.Spec.IdRefs.ArtId);
            _storeButton.OverrideInteractable(SectionSceneChangeController.IsOpen(SectionID.Shop_List));
        }
        else
        {
            Say(_title, _unlockTitleContext);
            Say(_bodyMessage, _unlockBodyContext);
            _unlockCostWidget.Present(DataProvider, new ResourceCostData(owned, owned));
            _unlockButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(0, m_context.ID);
            _unlockButton.OverrideResourceContext(price.Cost);
            // The event reports changes alone, so the state at opening has to be read here.
            ShowWhetherHome();
        }

        _animator.SetIntegerSafe(State, (int)state);
    }

    /// <summary>
    /// Runs whichever face was up, even when the cost was not presented.
    /// </summary>
    protected override void ClearWidgetData() => _unlockCostWidget.Drop();

    /// <summary>
    /// Leaves the old text standing when either the localizer or the words are missing.
    /// </summary>
    static void Say(TextLocalizer? text, LocaleTextContext? words)
    {
        if (text != null && words != null)
            text.SetContext(words);
    }

    /// <summary>
    /// The list is not looked at: the answer comes from the bound ship's own Fleet. A ship without
    /// a fleet counts as being home.
    /// </summary>
    void OnFleetsChanged(List<FleetPlayerData> fleets) => ShowWhetherHome();

    /// <summary>Nobody works on a ship that is out. A damaged one may get its place.</summary>
    void ShowWhetherHome() => _unlockButton.OverrideInteractable(m_context.Fleet is not { IsDeployed: true });

    void OnUnlockClicked() => SlotUnlockRequestedEvent.Raise(Hide);

    void OnStoreClicked() => SectionID.Shop_List.Enter(ShopCategory.Resources);

    void Hide() => _visibilityController.Hide();
}
