using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>Tells the leader of an armada that none of their fleets waits in its circle: without one, nothing comes of it.</summary>
public class EmptyArmadaWidget : Widget<ArmadaAttack>
{
    [Stored] SceneObject _banner;

    /// <summary>What the armada is for.</summary>
    [Stored] ImageSelector _kind;
    [Stored] TextLocalizer _reasonText;
    [Stored] TimerWidget _timerWidget;
    [Stored] GenericButtonWidget _goButton;

    /// <summary>Takes the banner's place while it is open.</summary>
    [Stored] VisibilityController _panel;

    enum Reason
    {
        NotJoined, OutsideCircle, AssaultNotJoined
    }

    public bool EmptyArmadaBannerActive() => _banner.ActiveSelf;

    protected override void OnDidBindContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnFleetsChanged, ArmadaAttack.DirtyFlagConsts.ELIGIBLE_FLEETS);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnPlayerFleetsChanged);
        Hear(ref ParentObjectViewerLoadAndShow.ToggledEvent, RefreshAppearance);
        OnClick(_goButton, Go);
        Hear(ref _panel.AboutToShowEvent, OnPanelOpens);
        Hear(ref _panel.DidHideEvent, OnPanelClosed);
    }

    protected override void OnAboutToReleaseContext() => _timerWidget.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var fleets = LocalPlayer.Fleets ?? [];
        var isNeeded = !DoesPlayerHaveFleetJoiningArmada(m_context, fleets) && !DoesPlayerHaveEligibleFleetInArmada(m_context, fleets);
        _banner.SetActive(isNeeded && !_panel.IsShownOrShowing && !ParentObjectViewerLoadAndShow.IsOpen && !m_context.IsAttacking);
        _kind.SetIdentifierParams((int)m_context.Kind);
        _timerWidget.Present(DataProvider, m_context.TimerDataContext);
        _reasonText.SetIdentifierParams((int)(m_context.IsJoinedByLocalPlayer ? Reason.OutsideCircle
            : m_context.Target?.Type == ArmadaTargetType.AllianceStation ? Reason.AssaultNotJoined
            : Reason.NotJoined));
    }

    protected override void ClearWidgetData() => _banner.SetActive(false);

    /// <summary>Counts a fleet that only flies to the armada's star so far, too: its order to join can follow there.</summary>
    public static bool DoesPlayerHaveFleetJoiningArmada(ArmadaAttack? armada, List<FleetPlayerData> playerFleets) =>
        armada != null && playerFleets.Exists(fleet => fleet.ActiveCourse is { TargetAction: TargetAction.ArmadaAttackJoin } && armada.MemberFleetIds.Contains(fleet.ID)
            || fleet.ActiveCourse is { IsInGalaxyCourseSection: true, TargetNode: { } end } && end.Address.System == armada.NodeAddress.System);

    public static bool DoesPlayerHaveEligibleFleetInArmada(ArmadaAttack? armada, List<FleetPlayerData> playerFleets) =>
        armada != null && playerFleets.Exists(fleet => armada.HasFleetAsEligible(fleet.ID)
            || fleet.CurrentState == FleetState.IdleInSpace && armada.MemberFleetIds.Contains(fleet.ID) && ArmadaManager.Instance.IsWithinArmadaRadius(fleet, armada));

    void OnFleetsChanged(int flags) => RefreshAppearance();

    void OnPlayerFleetsChanged(List<FleetPlayerData> fleets) => RefreshAppearance();

    void OnPanelOpens(IVisibilityHandler panel, object? sender) => _banner.SetActive(false);

    void OnPanelClosed(IVisibilityHandler panel, object? sender) => RefreshAppearance();

    void Go() => ArmadaManager.Instance.GoToArmada(m_context);
}
