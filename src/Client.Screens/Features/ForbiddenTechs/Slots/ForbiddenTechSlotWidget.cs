/*
 * Draws a tech slot from a snapshot of its state and turns clicks into requests. The animator gets
 * the state and the rarity, and the token image is set when an equipped tech has its references.
 * Unlocking and the tooltip go out as events, while the redirect button enters the management
 * section directly.
 */
using System.Numerics;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>A ship's place for a tech, with what is in it.</summary>
public class ForbiddenTechSlotWidget : Widget<ForbiddenTechSlotContext>
{
    static readonly int State = NameHash.Of("State");
    static readonly int Rarity = NameHash.Of("Rarity");

    [Stored(Optional = true)] Animator? _animator;
    [Stored] ImageSelector _tokenImage;
    [Stored(Optional = true)] GenericButtonWidget? _unlockButton;

    /// <summary>Leads to the techs.</summary>
    [Stored(Optional = true)] Button? _redirectButton;
    [Stored(Optional = true)] Button? _infoTooltipButton;

    /// <summary>The level of Operations that gives ships such places.</summary>
    [Stored(Optional = true)] TextLocalizer? _levelNeeded;

    /// <summary>Gets what is in the place, and where that is on the screen.</summary>
    public HubEvent<ForbiddenTech, Vector3> ShowInfoTooltipRequest;
    public HubEvent ShowUnlockPopupRequestedEvent;

    protected override void OnDidBindContext()
    {
        OnClick(_unlockButton, OnUnlockRequested);
        OnClick(_redirectButton, OnRedirectToInventoryRequested);
        OnClick(_infoTooltipButton, OnInfoTooltipRequested);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        // A tech counts only in the Equipped state. In other states shown is null, so the rarity
        // becomes 0 and the image is not set.
        var shown = m_context.State == ForbiddenTechSlotState.Equipped ? m_context.ForbiddenTech?.ForbiddenTechSpec : null;
        if (shown?.IdRefs != null)
            _tokenImage.SetIdentifierParams(shown.IdRefs.ArtId);
        if (_levelNeeded != null)
            _levelNeeded.SetTextParameters(ForbiddenTechManager.Instance.MinimumLevelRequired);
        _animator.SetIntegerSafe(Rarity, (int)(shown?.Rarity ?? 0));
        _animator.SetIntegerSafe(State, (int)m_context.State);
    }

    /// <summary>
    /// SetWidgetData skips the image for an empty slot, so the last tech's token has to be removed
    /// here.
    /// </summary>
    protected override void ClearWidgetData() => _tokenImage.ClearIdentifierParams();

    void OnUnlockRequested() => ShowUnlockPopupRequestedEvent.Raise();

    void OnRedirectToInventoryRequested() => SectionID.ForbiddenTech_Management.Enter(m_context.FleetIndex);

    void OnInfoTooltipRequested()
    {
        // A click on a slot with nothing to explain ends here, without an event.
        if (m_context is not { State: ForbiddenTechSlotState.Equipped, ForbiddenTech: { } tech })
            return;
        // Listeners get the tech with its references, so these are resolved before the event is
        // raised.
        if (!tech.HasReferences)
            ForbiddenTechManager.Instance.ResolveReferences(tech);
        ShowInfoTooltipRequest.Raise(tech, CachedRect.Position);
    }
}
