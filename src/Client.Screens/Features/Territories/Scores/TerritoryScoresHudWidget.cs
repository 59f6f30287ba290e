using System.Collections.Generic;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>
/// Who is ahead in the fight for the territory in view: the first alliance, and beside it the player's own or the next. It never hides itself, but tells
/// its host whether there is anything to show.
/// </summary>
public class TerritoryScoresHudWidget : Widget<TerritoryContext>
{
    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _viewEmbassyButton;
    [Stored] SimpleTimerWidget _takeoverTimerWidget;
    [Stored] TakeoverScoreListItemWidget _singleAllianceScoreWidget;
    [Stored] TakeoverScoreListItemWidget _dualAllianceScoreLeftWidget;
    [Stored] TakeoverScoreListItemWidget _dualAllianceScoreRightWidget;

    readonly AnimatorParameterInfo _hasMultipleAlliances = new("HasMultipleAlliances");
    readonly AnimatorParameterInfo _playerAllianceIsWinning = new("PlayerAllianceIsWinning");
    readonly AnimatorParameterInfo _boostEnabled = new("BoostEnabled");
    readonly AnimatorParameterInfo _isPlayerAllianceInvolved = new("IsPlayerAllianceInvolved");
    readonly List<TerritoryTakeoverScore> _scores = new(2);
    bool _takeoverWasActivePreviously;
    Routine? _boostWait;

    /// <summary>Tells how far the scores have come: they can be seen once they are done.</summary>
    public HubEvent<DataStatus> DataStatusUpdatedEvent;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    long TerritoryId => m_context.TerritoryId;

    protected override void OnDidBindContext()
    {
        Hear(ref TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent, OnSlotsUpdated);
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, RefreshScores);
        OnClick(_viewEmbassyButton, ViewEmbassy);
        if (m_context.TerritoryTakeover == null && Territories.TryGetTerritoryTakeoverData(TerritoryId, out var takeover))
            m_context.TerritoryTakeover = takeover;
        Request();
        if (!Territories.IsTerritoryTakeoverActive(TerritoryId))
            Report(DataStatus.Error);
        else if (m_context.TerritoryTakeover == null)
            Report(DataStatus.Loading);
        else
        {
            RefreshScores();
            ScheduleBoostModeStart();
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        StopRoutine(_boostWait);
        _scores.Clear();
        _takeoverWasActivePreviously = false;
        _animator.SetBoolSafe(_boostEnabled.ParameterNameHash, false);
        _takeoverTimerWidget.Drop();
    }

    protected override void SetWidgetData() => RefreshScores();

    /// <summary>The first, and if there are more the player's own or the one behind it.</summary>
    public void ApplyScoresAnimationEventHandler()
    {
        if (_scores.Count == 1)
            _singleAllianceScoreWidget.Present(m_provider, _scores[0]);
        else if (_scores.Count > 1)
        {
            _dualAllianceScoreLeftWidget.Present(m_provider, _scores[0]);
            _dualAllianceScoreRightWidget.Present(m_provider, _scores[1]);
        }
    }

    void RefreshScores()
    {
        if (m_context?.TerritoryTakeover is not { } takeover || !Territories.IsTerritoryTakeoverActive(TerritoryId))
        {
            _takeoverWasActivePreviously = false;
            Report(DataStatus.Error);
            return;
        }

        _takeoverWasActivePreviously = true;
        _animator.SetBoolSafe(_isPlayerAllianceInvolved.ParameterNameHash, Territories.IsEmissaryAssignedToTerritory(TerritoryId));
        var scores = Territories.GetTerritoryTakeoverScores(takeover, out var own);
        if (scores.Count == 0)
        {
            Report(DataStatus.Error);
            return;
        }

        var isMultiple = scores.Count > 1 && own != null && LocalPlayer.Alliance != null;
        var isWinning = own != null && own == scores[0];
        _animator.SetBoolSafe(_playerAllianceIsWinning.ParameterNameHash, isWinning);
        _animator.SetBoolSafe(_hasMultipleAlliances.ParameterNameHash, isMultiple);
        _scores.Clear();
        _scores.Add(scores[0]);
        if (isMultiple)
            _scores.Add(isWinning ? scores[1] : own!);
        ApplyScoresAnimationEventHandler();
        if (Territories.TryGetTerritoryTime(TerritoryId, out var time))
            _takeoverTimerWidget.Present(null, time.TakeoverEndTime);
        Report(DataStatus.Done);
    }

    void OnTakeoverUpdated(TerritoryTakeover? takeover)
    {
        if (takeover == null || m_context == null || takeover.TerritoryId != TerritoryId)
            return;

        m_context.TerritoryTakeover = takeover;
        if (!_takeoverWasActivePreviously && Territories.IsTerritoryTakeoverActive(TerritoryId) && DateTimeUtils.UtcNow >= takeover.EndDateTime)
        {
            // A fight has begun, and the record is still that of the last one.
            _takeoverWasActivePreviously = true;
            Report(DataStatus.Error);
            Request();
        }
        else
            RefreshScores();

        ScheduleBoostModeStart();
    }

    void Request() => Territories.RequestTerritoryTakeoverData(TerritoryId, true, new CallbackContainer<TerritoryTakeover>(takeover =>
    {
        if (takeover == null)
            Report(DataStatus.Error);
        else
            OnTakeoverUpdated(takeover);
    }, _ => Report(DataStatus.Error)));

    void OnSlotsUpdated(AllianceTerritorySlots slots) => RefreshAppearance();

    void ViewEmbassy()
    {
        if (m_context?.Territory != null)
            SectionID.TerritoryCapture_Embassy.Enter(m_context);
    }

    void ScheduleBoostModeStart()
    {
        StopRoutine(_boostWait);
        _boostWait = m_context.TerritoryTakeover is { } takeover && IsActiveAndEnabled
            ? StartRoutine(BoostMode.Follow(takeover, isOn => _animator.SetBoolSafe(_boostEnabled.ParameterNameHash, isOn))) : null;
    }

    void Report(DataStatus status) => DataStatusUpdatedEvent.Raise(status);
}
