using System.Collections.Generic;
using System.Linq;
namespace Orvex.Navigation.ObjectViewer;

/// <summary>The place that is defended: who is there, and the leader's word to begin.</summary>
public class WaveDefenseCentralEntityObjectViewerWidget : WaveDefenseObjectViewerWidget
{
    [Stored] GenericButtonWidget _showPlayerListButton;
    [Stored] GenericButtonWidget _hidePlayerListButton;
    [Stored] BaseListContainer _playerListScroller;
    [Stored(Optional = true)] SimpleTimerWidget? _playerListTimerWidget;

    /// <summary>{0} is how many ships are there, {1} for how many there is room.</summary>
    [Stored] TextLocalizer _shipsInWaveText;
    [Stored] SceneObject _waveInProgressLabel;
    [Stored] MessageBoxContext _quickStartMessageBoxContext;
    [Stored] TooltipTrigger _secondaryButtonTooltipTrigger;

    readonly List<FleetDeployedData?> _playerFleetsList = [];
    AnimatorParameterInfo _showPlayerListParameter;
    bool _displayingPlayerList;

    enum QuickStartMessageReason
    {
        Invalid, LeaderHasNotSentEnoughShips, TeammateHasNotSentEnoughShips, NotEnoughTeammates, Ok
    }

    static WaveDefenseManager Waves => WaveDefenseManager.Instance;

    /// <summary>Whoever has lost all ships is no longer there.</summary>
    protected override int MembersCount => Waves.GetPlayerCountAliveInWaveDefense();

    protected override void OnCreated()
    {
        base.OnCreated();
        _showPlayerListParameter = new AnimatorParameterInfo(_animator, "ShowPlayerList", rebindAnimator: true);
    }

    /// <summary>Shows what is defended here.</summary>
    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback)
    {
        var thing = CanvasContext.Poi == null ? null : GameWorldManager.Instance.GetSolarSystem(CanvasContext.Poi.ID)?.WaveDefenseCentralEntity.Values.FirstOrDefault();
        if (thing?.NodeData?.ParsedAttributes.VisualId is { } look and not (0 or -1))
            return [new UniverseAssetViewerConfig(look), new BackgroundAssetViewerConfig(0)];

        usingFallback = true;
        return GetFallbackConfig();
    }

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (_displayingPlayerList)
            PopulatePlayerFleetsList();
        else
            HidePlayerList();
        SetTimers();
    }

    protected override void Clear()
    {
        base.Clear();
        HidePlayerList();
        _playerFleetsList.Clear();
        if (_playerListTimerWidget != null)
            _playerListTimerWidget.ReleaseDataContext();
    }

    protected override void SubscribeEvents()
    {
        base.SubscribeEvents();
        Hear(ref DeploymentEvents.OnFleetsUpdatedEvent, OnFleetsUpdated);
        Hear(ref DeploymentEvents.OnFleetsAddedEvent, OnFleetsUpdated);
        Hear(ref WaveDefenseEvents.ChallengeUpdatedEvent, ContextChanged);
        OnClick(_showPlayerListButton, ShowPlayerList);
        OnClick(_hidePlayerListButton, HidePlayerList);
    }

    protected override void ShowAttackInfoMessage()
    {
        base.ShowAttackInfoMessage();
        HidePlayerList();
    }

    protected override void EvaluateValidStates()
    {
        if (Data?.OngoingChallenge is not { } challenge)
            return;

        var isLeader = _playerProfile?.UserId == challenge.Leader;
        var isOngoing = Data.Status == WaveDefenseStatus.OnGoing;
        _animator.SetParameter(_stateAnimatorParameter, (int)State.UnlockedTwoButtons);
        SetPrimaryButton(_localeSettings.StartNowButtonContext, isLeader && !isOngoing);
        _localeSettings.LeaveButtonContext.Interactable = !isOngoing;
        _secondaryButton.BindDataContext(null, _localeSettings.LeaveButtonContext);
        _secondaryButton.OverrideInteractable(!isOngoing);
        _secondaryButton.RefreshAppearance();
        SetButtonTooltip(_secondaryButtonTooltipTrigger, isOngoing, _localeSettings.TooltipCantLeaveTooltipTitleContext, _localeSettings.TooltipCantLeaveTooltipDescriptionContext);
        SetButtonTooltip(_primaryButtonTooltipTrigger, !isLeader, _localeSettings.TooltipNotLeaderTooltipHeaderContext, _localeSettings.TooltipNotLeaderTooltipDescriptionContext);
    }

    protected override void OnPrimaryButtonClick()
    {
        var words = EvaluateQuickStart() switch
        {
            QuickStartMessageReason.LeaderHasNotSentEnoughShips => _localeSettings.QuickStartLeaderShipsRemainingMessage,
            QuickStartMessageReason.TeammateHasNotSentEnoughShips => _localeSettings.QuickStartTeammatesShipsRemainingMessage,
            QuickStartMessageReason.NotEnoughTeammates => _localeSettings.QuickStartNotEnoughPlayersMessage,
            QuickStartMessageReason.Ok => null,
            _ => _localeSettings.WaveDefenseLabelContext
        };
        if (words == null)
            StartWaves();
        else if (!ReferenceEquals(words, _localeSettings.WaveDefenseLabelContext))
        {
            (_quickStartMessageBoxContext.DescriptionContext, _quickStartMessageBoxContext.IsStillTrue) = (words, static () => Waves.GetCurrentWaveDefense() is { Status: WaveDefenseStatus.FormingParty });
            MessageBox.Show(_quickStartMessageBoxContext, OnQuickStartAnswered);
        }
    }

    protected override void OnSecondaryButtonClick() => Waves.LeaveWaveDefense(null, null);

    static QuickStartMessageReason EvaluateQuickStart()
    {
        if (Waves.GetCurrentWaveDefense() is not { OngoingChallenge: { } challenge, ChallengeSpec: { } spec })
            return QuickStartMessageReason.Invalid;
        if (challenge.PlayerFleetsMap.Count < spec.MaxPlayers)
            return QuickStartMessageReason.NotEnoughTeammates;

        var own = OrvexApp.Service<Vantro.OrvexServer.Services.UserProfileService>().GetLocalUserProfile()?.UserId;
        return challenge.PlayerFleetsMap.Where(entry => entry.Key == own ? Waves.CanSendAnotherFleet() : entry.Value.FleetList.Count < spec.FleetsPerPlayer)
            .Select(entry => entry.Key == own ? QuickStartMessageReason.LeaderHasNotSentEnoughShips : QuickStartMessageReason.TeammateHasNotSentEnoughShips)
            .FirstOrDefault(QuickStartMessageReason.Ok);
    }

    void OnQuickStartAnswered(MessageBox.ButtonResult answer)
    {
        if (answer.IsYes())
            StartWaves();
    }

    void StartWaves()
    {
        Waves.StartWaveDefense(null);
        HideAllViewers();
    }

    void ShowPlayerList()
    {
        ShowList(_showPlayerListParameter, ref _displayingPlayerList);
        PopulatePlayerFleetsList();
    }

    protected override bool CloseListOnBack()
    {
        var wasOpen = _displayingPlayerList;
        HidePlayerList();
        return base.CloseListOnBack() || wasOpen;
    }

    void HidePlayerList()
    {
        SetStateWithReference(false, _showPlayerListParameter, ref _displayingPlayerList);
        _playerListScroller.ClearContents();
    }

    /// <summary>Has a row for each ship that could still come.</summary>
    void PopulatePlayerFleetsList()
    {
        if (Data?.ChallengeSpec is not { } spec)
        {
            _playerListScroller.ClearContents();
            return;
        }

        var fleets = Waves.GetAllPlayersFleets();
        var capacity = spec.FleetsPerPlayer * spec.MaxPlayers;
        _shipsInWaveText.SetTextParameters(fleets.Count, capacity);
        _playerFleetsList.Clear();
        _playerFleetsList.AddRange(fleets.OrderByDescending(Waves.IsWaveDefenseLeader)
            .ThenByDescending(static fleet => Waves.IsWaveDefenseLeader(fleet) ? 0 : fleet.User?.MilitaryMight ?? 0).ThenByDescending(static fleet => fleet.Strength));
        _playerListScroller.ClearAndGenerateContents(DataProvider, _playerFleetsList.Select(static fleet => new WaveDefender(fleet))
            .Concat(Enumerable.Repeat(new WaveDefender(null), System.Math.Max(0, capacity - fleets.Count))).ToList());
    }

    void SetTimers()
    {
        if (Data == null)
            return;

        var isForming = Data.Status == WaveDefenseStatus.FormingParty;
        foreach (var timer in new[] { _playerListTimerWidget, _timerWidget })
        {
            if (timer == null)
                continue;
            timer.SetShown(isForming);
            timer.ReleaseDataContext();
            if (isForming)
                timer.BindDataContext(null, Data.OngoingChallenge?.TimerDataContext);
            timer.RefreshAppearance();
        }

        _waveInProgressLabel.SetActive(!isForming);
    }

    void OnFleetsUpdated(List<FleetDeployedData> fleets)
    {
        if (_displayingPlayerList && fleets.Exists(static fleet => fleet.FleetType == DeployedFleetType.Player))
            PopulatePlayerFleetsList();
    }
}
