using System.Collections;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>Says for a moment which system the player has come to, and later when a wave of hostiles begins there.</summary>
public class SystemInfoViewController : ViewController<NavigationViewData>
{
    enum SystemInfoState
    {
        IsIndependentState, IsNotIndependentState, IsTerritoryState, IsWaveDefenseBannerState
    }

    [Stored(Optional = true)] TextLocalizer? _emptyText;
    [Stored] Animator _animator;
    [Stored] FactionInformation _systemInfo;
    [Stored] TerritoryInfoWidget _territoryInfoWidget;
    [Stored] TerritoryOwnerStatusBaseWidget _territoryOwnerStatusWidget;
    [Stored] TerritoryTakeoverStatusBaseWidget _territoryTakeoverStatusWidget;
    [Stored] bool _hideHud;

    /// <summary>Seconds until the panel hides.</summary>
    [Stored] float _delayToHideDefault = 1;
    [Stored] float _delayToHideWavePhase = 5;
    [Stored] SectionID _validSection = SectionID.Navigation_System;

    CachedService<StarbaseService> _starbases;
    AnimatorParameterInfo _homeSystem;
    AnimatorParameterInfo _systemInfoState;
    bool _hasWavePhaseUpdate;
    Routine? _hideCountdown;
    HUDElementsMask _maskState;

    static HUDManager Hud => Hub.HudManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        _homeSystem = new AnimatorParameterInfo(_animator, "HomeSystem", rebindAnimator: true);
        _systemInfoState = new AnimatorParameterInfo(_animator, "SystemInfoState", rebindAnimator: true);
        WaveDefenseEvents.WaveOngoingPhaseUpdated += OnWaveOngoingPhaseUpdated;
    }

    protected override void OnEnabled() => Hear(ref Sections.OnLeaveSection, OnLeaveSection);

    protected override void OnDestroyed()
    {
        StopCountdown();
        base.OnDestroyed();
    }

    protected override void AboutToShow()
    {
        if (m_context == null)
        {
            return;
        }

        if (!_validSection.IsCurrent && !Sections.IsSectionChangeInProgress)
        {
            canvasController.Hide(instant: true);
            return;
        }

        HideAfterDelay(_hasWavePhaseUpdate ? _delayToHideWavePhase : _delayToHideDefault);
        var viewed = m_context.ChangeViewData.ChangingView ? m_context.ChangeViewData.Address : m_context.ViewingAddress;
        var isHome = viewed.System == _starbases.Required.GetStarbaseAddress()?.System;
        if (_emptyText != null)
            _emptyText.Enabled = !isHome;
        _systemInfo.ShowSystemInformation(viewed);
        _animator.SetParameter(_homeSystem, isHome);
        SetState(_hasWavePhaseUpdate ? SystemInfoState.IsWaveDefenseBannerState
            : _systemInfo.IsIndependent ? SystemInfoState.IsIndependentState : SystemInfoState.IsNotIndependentState);
        _hasWavePhaseUpdate = false;
        if (_hideHud)
            StartRoutine(HideHUD());
        SetupTerritoryInformation(viewed.System);
    }

    protected override void AboutToHide()
    {
        if (_hideHud)
            Hud.SetElementsState(_maskState);
        SetupTerritoryWidgets(null);
    }

    void SetupTerritoryInformation(long system)
    {
        var isTerritory = TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(system, out var territory);
        SetupTerritoryWidgets(isTerritory ? new TerritoryContext(territory) : null);
        if (isTerritory)
            SetState(SystemInfoState.IsTerritoryState);
    }

    void SetupTerritoryWidgets(TerritoryContext? territory)
    {
        foreach (var widget in (Widget<TerritoryContext>?[])[_territoryInfoWidget, _territoryOwnerStatusWidget, _territoryTakeoverStatusWidget])
        {
            if (widget == null)
                continue;

            if (territory == null)
                widget.ReleaseDataContext();
            else
                widget.BindDataContext(this, territory);
            widget.RefreshAppearance();
        }
    }

    void SetState(SystemInfoState state) => _animator.SetParameter(_systemInfoState, (int)state);

    IEnumerator HideHUD()
    {
        yield return null;
        _maskState = Hud.BaseConfiguration;
        Hud.SetElementsState(0);
    }

    void HideAfterDelay(float delay)
    {
        StopCountdown();
        _hideCountdown = HideCountdown(delay).RunApart();
    }

    IEnumerator HideCountdown(float delay)
    {
        yield return delay;
        _hideCountdown = null;
        canvasController.Hide();
    }

    void StopCountdown()
    {
        if (_hideCountdown != null)
            Hub.Coroutine.StopCoroutine(_hideCountdown);
        _hideCountdown = null;
    }

    void OnWaveOngoingPhaseUpdated()
    {
        if (!WaveDefenseManager.Instance.IsActiveSystemWaveDefense())
            return;

        _hasWavePhaseUpdate = EvaluateWavePhase(WaveDefenseManager.Instance.GetCurrentWaveDefense());
        if (!_hasWavePhaseUpdate)
            return;

        // The view may not have told of the system before.
        canvasController.BindDataContext(null, NavigationDirector.ManagerInstance.NavigationManager.ViewData);
        SceneObject.SetActive(true);
        canvasController.Show();
    }

    bool EvaluateWavePhase(WaveDefenseData? data) =>
        WaveDefenseNotificationBannerWidget.EvaluateShowWavePhase(data) && _validSection.IsCurrent;

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._01_CheckingIfOkToLeave && status.CurrentSection == _validSection)
        {
            StopCountdown();
            canvasController.Hide(instant: true);
        }

        return CheckFeedback.Ok;
    }
}
