using System.Collections;
using System.Collections.Generic;
using System.Linq;
namespace Vantro.Orvex.WaveDefense;

/// <summary>Where waves come: which one it is and what follows it, who defends, and how long the party still gathers.</summary>
public class HUDWaveDefenseViewController : ViewController<HUDWaveDefenseContext>
{
    [Stored] Animator _animator;

    /// <summary>{0} is the wave, {1} how many there are.</summary>
    [Stored] TextLocalizer _waveNumberText;

    /// <summary>{0} is how many take part, {1} how many could.</summary>
    [Stored] TextLocalizer _numberOfPlayersText;
    [Stored] TextLocalizer _numberOfShipsMaxText;
    [Stored] TextLocalizer _numberOfShipsCurrentText;
    [Stored] TextLocalizer _leaderNameText;

    /// <summary>{0} ships of level {1}.</summary>
    [Stored] TextLocalizer _nextWaveText;
    [Stored] SceneObject _nextWave;
    [Stored] SimpleTimerWidget _timeToStart;

    /// <summary>The hull of the place that is defended.</summary>
    [Stored] ProgressBarWidget _hullBar;

    /// <summary>Seconds until the player hears that there is room for more ships, and between two reminders.</summary>
    [Stored] int _initialShipAlertTimer = 15;
    [Stored] int _shipAlertDelay = 30;
    [Stored] WaveDefenseLocaleSettings _localeSettings;

    AnimatorParameterInfo _state;
    AnimatorParameterInfo _shipCountAlert;
    AnimatorParameterInfo _waveDefenseStatus;
    WaveDefenseData? _waveDefenseData;
    Routine? _reminder;

    static WaveDefenseManager Manager => WaveDefenseManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _state = new AnimatorParameterInfo(_animator, "State", rebindAnimator: true);
        _shipCountAlert = new AnimatorParameterInfo(_animator, "ShipCountAlert", rebindAnimator: true);
        _waveDefenseStatus = new AnimatorParameterInfo(_animator, "WaveDefenseStatus", rebindAnimator: true);
    }

    protected override void OnDidBindCanvasContext() => SetHUDState();

    protected override void AboutToShow()
    {
        Hear(ref SystemEvents.ActiveSystemChangedEvent, OnActiveSystemChanged);
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref WaveDefenseEvents.ChallengeAddedEvent, UpdateInformation);
        Hear(ref WaveDefenseEvents.ChallengeUpdatedEvent, UpdateInformation);
        Hear(ref WaveDefenseEvents.WaveOngoingPhaseUpdated, UpdateNextWave);
        Hear(ref DeploymentEvents.OnFleetsUpdatedEvent, OnFleetsUpdated);
        SetHUDState();
        UpdateInformation();
    }

    protected override void AboutToHide()
    {
        DropData();
        _timeToStart.ReleaseDataContext();
        StopReminder();
    }

    void SetHUDState() => _animator.SetParameter(_state, Manager.IsActiveSystemWaveDefense() ? 1 : 0);

    void DropData()
    {
        if (_waveDefenseData != null)
            _waveDefenseData.StatusUpdatedEvent -= ApplyStatus;
        _waveDefenseData = null;
    }

    void UpdateInformation()
    {
        if (!Manager.IsActiveSystemWaveDefense())
        {
            StopReminder();
            return;
        }

        // The one before may have ended while nobody looked.
        if (Manager.GetCurrentWaveDefense() is { } current && current != _waveDefenseData)
        {
            DropData();
            _waveDefenseData = current;
            current.StatusUpdatedEvent += ApplyStatus;
        }

        if (_waveDefenseData is not { OngoingChallenge: { } challenge, ChallengeSpec: not null } data)
            return;

        ShowHull();
        UpdatePlayers();
        ApplyStatus();
        _waveNumberText.SetTextParameters(System.Math.Max(1, challenge.CurrentWave), data.WavesSpec?.Waves.Count ?? 0);
        UpdateNextWave();
        if (data.Status != WaveDefenseStatus.FormingParty)
            return;

        _timeToStart.ReleaseDataContext();
        _timeToStart.BindDataContext(null, challenge.TimerDataContext);
        _timeToStart.RefreshAppearance();
        RestartReminder();
    }

    void ShowHull()
    {
        var combat = Manager.Combat;
        if (combat == null)
            return;
        _hullBar.BindDataContext(null, combat.WaveDefenseCentralEntityData.GetStat(StatType.CurrentHullHP));
        _hullBar.RefreshAppearance();
    }

    void UpdatePlayers()
    {
        if (_waveDefenseData is not { OngoingChallenge: { } challenge, ChallengeSpec: { } spec } data)
            return;

        var ships = Manager.GetLocalPlayerFleetsCount();
        _numberOfPlayersText.SetTextParameters(Manager.GetPlayerCountAliveInWaveDefense(), spec.MaxPlayers);
        _numberOfShipsMaxText.SetTextParameters(spec.FleetsPerPlayer);
        _numberOfShipsCurrentText.SetTextParameters(ships);
        _animator.SetParameter(_shipCountAlert, data.Status == WaveDefenseStatus.FormingParty && Manager.CanSendAnotherFleet());
        if (UserProfileManager.Instance.GetUserProfile(challenge.Leader, null, false) is { IsFetched: true } leader)
            _leaderNameText.SetTextParameters(leader.Name);
    }

    /// <summary>Counts to the next wave, before the first one and between two of them. Each player brings as many hostiles.</summary>
    void UpdateNextWave()
    {
        var waves = _waveDefenseData?.WavesSpec?.Waves.Values.OrderBy(static wave => wave.WaveNumber).ToList();
        var challenge = _waveDefenseData?.OngoingChallenge;
        var isPause = challenge != null && (_waveDefenseData!.Status == WaveDefenseStatus.FormingParty || challenge.WaveOngoingPhase == WaveDefenseOnGoingPhase.Complete);
        var next = isPause ? waves?.ElementAtOrDefault(_waveDefenseData!.Status == WaveDefenseStatus.FormingParty ? 0 : challenge!.CurrentWave) : null;
        _nextWave.SetActive(next != null);
        if (next != null)
            _nextWaveText.SetTextParameters(next.HostileFleets.Sum(static hostile => hostile.Amount) * challenge!.PlayerFleetsMap.Count, next.HostileFleets.Max(static hostile => hostile.Level));
    }

    void ApplyStatus()
    {
        if (_waveDefenseData == null)
            return;

        _animator.SetParameter(_waveDefenseStatus, (int)_waveDefenseData.Status);
        if (_waveDefenseData.Status != WaveDefenseStatus.OnGoing)
            return;
        _timeToStart.ReleaseDataContext();
        StopReminder();
    }

    void RestartReminder()
    {
        StopReminder();
        _reminder = Remind().RunApart();
    }

    void StopReminder()
    {
        if (_reminder != null)
            Hub.Coroutine.StopCoroutine(_reminder);
        _reminder = null;
    }

    IEnumerator Remind()
    {
        yield return (float)_initialShipAlertTimer;
        while (_waveDefenseData?.ChallengeSpec != null)
        {
            if (Manager.CanSendAnotherFleet())
                Popups.ShowTransientBox(_localeSettings.MissingShipAlert);
            yield return (float)_shipAlertDelay;
        }

        _reminder = null;
    }

    void OnActiveSystemChanged(long system) => SetHUDState();

    void OnFleetsUpdated(List<FleetDeployedData> fleets)
    {
        if (Manager.IsActiveSystemWaveDefense())
            UpdatePlayers();
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._03_ActivateSection)
            SetHUDState();
        else if (phase == SectionEnterPhases._04_SectionActivated)
            UpdateInformation();
        return CheckFeedback.Ignore;
    }
}
