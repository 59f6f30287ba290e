namespace Vantro.Orvex.ObjectViewer;

/// <summary>Who takes a place in an armada, and with what. A click shows them on the map; the leader can make their place certain.</summary>
public class ArmadaListItemWidget : Widget<ArmadaPlace>
{
    static readonly int State = NameHash.Of("State");
    const int Lock = (int)SectionID.Alliance_Armadas;

    [Stored] Animator _animator;
    [Stored] Button _viewButton;
    [Stored] UserProfileWidget _userProfileWidget;
    [Stored] ImageSelector _shipTypeImage;
    [Stored] TextLocalizer _shipName;
    [Stored] TextLocalizer _strength;

    [Stored] TextLocalizer _queueLabel;

    /// <summary>Shown for the leader, whose place is always certain.</summary>
    [Stored] SceneObject _leads;

    /// <summary>Filled for a certain place.</summary>
    [Stored] GenericButtonWidget _guaranteedSlotButton;
    [Stored] ArmadaViewerLocaleSettings _armadaViewerLocale;

    /// <summary>The row's look for each has its number.</summary>
    enum Look
    {
        Other, Own, Free, OtherOnTheWay, OwnOnTheWay, Elsewhere, OtherInReserve, OwnInReserve, OtherAside, OwnAside
    }

    bool IsAssault => m_context.Armada.Target?.Type == ArmadaTargetType.AllianceStation;
    static ArmadaManager Armadas => ArmadaManager.Instance;

    protected override void OnDidBindContext()
    {
        OnClick(_viewButton, View);
        OnClick(_guaranteedSlotButton, ChangeGuarantee);
        _guaranteedSlotButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(Lock, m_context.Fleet?.ID ?? 0);
    }

    protected override void OnAboutToReleaseContext() => _userProfileWidget.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var (armada, fleet) = (m_context.Armada, m_context.Fleet);
        _animator.SetIntegerSafe(State, (int)(fleet switch
        {
            null => m_context.IsTaken ? Look.Elsewhere : Look.Free,
            { IsLocalPlayer: true } => m_context.IsFighting ? Look.Own : m_context.IsInReserve ? Look.OwnInReserve : m_context.IsAside ? Look.OwnAside : Look.OwnOnTheWay,
            _ => m_context.IsFighting ? Look.Other : m_context.IsInReserve ? Look.OtherInReserve : m_context.IsAside ? Look.OtherAside : Look.OtherOnTheWay
        }));
        _viewButton.Interactable = fleet != null;
        _leads.SetActive(fleet != null && armada.IsLeader(fleet.User));
        if (fleet == null)
        {
            _guaranteedSlotButton.SetShown(false);
            return;
        }

        var texts = _armadaViewerLocale;
        _queueLabel.SetContext(IsAssault ? texts.InQueueAssault : texts.InQueueArmada);

        _userProfileWidget.Present(DataProvider, fleet.User);
        _shipTypeImage.SetIdentifierParams(fleet.Hull?.Type.ToString() ?? "");
        _shipName.SetIdentifierParams(fleet.Hull?.IdRefs?.LocaId ?? 0);
        _strength.SetTextParameters(m_context.Strength);
        ShowGuarantee(armada, fleet);
    }

    /// <summary>Shows whose places are certain. The leader's always is, and others can only look.</summary>
    void ShowGuarantee(ArmadaAttack armada, FleetDeployedData fleet)
    {
        var isMine = armada.Owner is { IsLocalPlayer: true };
        var hasPlace = armada.GuaranteedSlots.ContainsKey(fleet.UserId ?? "");
        _guaranteedSlotButton.SetShown(armada.Target?.Category != FleetArmadaCategory.Solo && fleet.UserId != armada.OwnerId && (isMine || m_context.IsCertain));
        _guaranteedSlotButton.OverrideAppearance(m_context.IsCertain ? ButtonAppearanceType.Primary : ButtonAppearanceType.Tertiary);
        _guaranteedSlotButton.OverrideInteractable(isMine && (m_context.IsCertain || !hasPlace && Armadas.HasGuaranteedSlots(armada)));
        var texts = _armadaViewerLocale;
        _guaranteedSlotButton.SetOffReason((isMine, hasPlace) switch
        {
            (false, _) => IsAssault ? texts.GuaranteedSpotTipAssaultContext : texts.GuaranteedSpotTipContext,
            (_, true) => IsAssault ? texts.GuaranteedMultipleShipsAssaultTextContext : texts.GuaranteedMultipleShipsTextContext,
            _ => IsAssault ? texts.GuaranteedMaxLimitAssaultTextContext : texts.GuaranteedMaxLimitTextContext
        });
    }

    void ChangeGuarantee()
    {
        if (m_context is not { Armada: { } armada, Fleet: { } fleet })
            return;

        var callbacks = new SemaphoreCallbackContainer<long>(_ => RefreshAppearance(), _ => RefreshAppearance(), Lock, fleet.ID);
        if (m_context.IsCertain)
            Armadas.RemoveGuaranteedSlotForArmada(armada, fleet.ID, callbacks);
        else
            Armadas.AddGuaranteedSlotForArmada(armada, fleet.ID, callbacks);
    }

    void View()
    {
        if (m_context.Fleet is not { } fleet)
            return;

        var map = NavigationManager.Current;
        map.HideInteraction();
        // Between two stars only the player's own can be found.
        if (map.CanSelectPoi(fleet.ID))
            map.SelectPoi(fleet.ID);
        else
            FleetsManager.Instance.RequestViewFleet(LocalPlayer.FindFleet(fleet.ID), false);
    }
}
