using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Resource = Vantro.OrvexPlatform.Content.Resource;

namespace Vantro.Orvex.Tournaments;

/// <summary>How two servers stand against each other, and the way to the rival and back.</summary>
public class TournamentDetailServerClashViewController : ViewController<TournamentDetailServerClashContext>, IDataContextProvider
{
    public const int Upcoming = 0, ActiveHome = 1, ActiveInvading = 2, Ended = 3;
    public const int HomeAhead = 0, RivalAhead = 1, HomeWon = 2, RivalWon = 3, Unknown = 4, NotBegun = 5, Even = 6;

    const string TextCategory = "server_clash";

    static readonly int State = NameHash.Of("State");
    static readonly int HasScore = NameHash.Of("HasScore");
    static readonly int Result = NameHash.Of("Result");
    static readonly int CanClaim = NameHash.Of("CanClaim");

    [Stored] Animator _animator;
    [Stored] ImageSelector _picture;
    [Stored] TextLocalizer _titleText;
    [Stored] TextLocalizer _homeServerNameLabel;
    [Stored] TextLocalizer _homeServerNumberLabel;
    [Stored] TextLocalizer _rivalServerNameLabel;
    [Stored] TextLocalizer _rivalServerNumberLabel;
    [Stored] SimpleProgressBarWidget _homeServerScore;
    [Stored] SimpleProgressBarWidget _rivalServerScore;
    [Stored] TextLocalizer _homePoints;
    [Stored] TextLocalizer _rivalPoints;
    [Stored] TextLocalizer _resultText;

    /// <summary>What the local player has brought.</summary>
    [Stored] TextLocalizer _shareText;
    [Stored] GenericButtonWidget _actionButton;
    [Stored] TimerWidget _timerWidget;
    [Stored] TextLocalizer _timerText;
    [Stored] DynamicListContainer _rewards;
    [Stored] DynamicListContainer _objectiveList;

    int _rivalInstanceId;
    double _homeScore;
    double _rivalScore;

    static TournamentLocaleSettings Texts => TournamentLocaleSettings.SharedSettings;
    static int HomeInstanceId => (int)(Profiles.GetLocalUserProfile()?.GameworldId ?? 0);
    static bool IsAtHome => Profiles.IsLocalUserAtHome();

    /// <summary>Null while the way is free.</summary>
    Resource? Price => CanvasContext.Event?.MetaData.ServerTransferCost is { AmountUlong: > 0 } price ? price : null;
    static UserProfileManager Profiles => UserProfileManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _actionButton.SubscribeToOnClick(ActionButtonClickedEventHandler);
    }

    protected override void AboutToShow()
    {
        if (CanvasContext.Event is not { } clash)
        {
            SectionManager.GoBack();
            return;
        }

        Hear(CanvasContext.DirtyFlagsObservable, OnServerClashContextChanged);
        Hear(ref TournamentStaticEvents.OnTournamentStateChangedEvent, OnTournamentStateChangedEventHandler);
        Hear(ref TournamentStaticEvents.OnClaimedTournamentRewardEvent, OnClaimed);
        _rivalInstanceId = GetRivalServerInstanceId(clash.MetaData.GroupInstances, HomeInstanceId);
        _picture.OverrideBaseIdentifier(Texts.GetEventIcon(clash.MarketingImageId));
        _titleText.SetContext(new LocaleTextContext(Texts.EventNameLocale) { IdentifierParameters = [clash.ConfigId] });
        ShowServer(_homeServerNameLabel, _homeServerNumberLabel, HomeInstanceId);
        ShowServer(_rivalServerNameLabel, _rivalServerNumberLabel, _rivalInstanceId);
        _objectiveList.ClearAndGenerateContents(this, clash.ScoringObjectives.Select(way => new TournamentObjectiveCardWidgetContext(clash.ConfigId, way.Id, way.IconId)).ToList());
        _rewards.ClearAndGenerateContents(this, clash.Tiers.Select(static (tier, index) => new TournamentDetailRewardWidgetContext(tier, index)).ToList());
        UpdateScoreBars();
        SetState();
    }

    protected override void AboutToHide()
    {
        _timerWidget.ReleaseDataContext();
        _objectiveList.ClearContents();
        _rewards.ClearContents();
    }

    /// <summary>Finds the player's rival: the first server of the first other group; 0 when there is none.</summary>
    public static int GetRivalServerInstanceId(IEnumerable<RepeatedInt32> groups, int home) =>
        groups.FirstOrDefault(group => group.Values.Count > 0 && !group.Values.Contains(home))?.Values[0] ?? 0;

    static void ShowServer(TextLocalizer name, TextLocalizer number, int server)
    {
        name.SetContext(ServerTransferManager.NameOf((uint)server));
        number.SetTextParameters(server);
    }

    static LocaleTextContext Text(string identifier, params object[] parameters) => new(identifier, TextCategory, parameters) { ForceLocalizeParams = true };

    void OnServerClashContextChanged(int flags)
    {
        if ((flags & TournamentDetailServerClashContext.DirtyFlagsConsts.ParticipantList) == 0)
            return;
        UpdateScoreBars();
        SetState();
    }

    void OnTournamentStateChangedEventHandler(ITournament tournament)
    {
        if (tournament.EventId != CanvasContext.Event?.EventId)
            return;
        UpdateScoreBars();
        SetState();
    }

    void OnClaimed(long tournament) => SetState();

    void UpdateScoreBars()
    {
        if (CanvasContext.Leaderboard is { } ranks)
        {
            (_homeScore, _rivalScore) = (GetScore(ranks, HomeInstanceId), GetScore(ranks, _rivalInstanceId));
            _shareText.SetTextParameters((long)GetScore(ranks, Profiles.GetLocalUserProfile()?.UserId));
        }

        Show(_homeServerScore, _homePoints, _homeScore);
        Show(_rivalServerScore, _rivalPoints, _rivalScore);

        void Show(SimpleProgressBarWidget bar, TextLocalizer points, double score)
        {
            bar.BindDataContext(this, new ProgressData(score, Math.Max(1, _homeScore + _rivalScore)));
            bar.RefreshAppearance();
            points.SetTextParameters((long)score);
        }
    }

    public static double GetScore(ITournament ranks, int server) => GetScore(ranks, server.ToString(CultureInfo.InvariantCulture));

    static double GetScore(ITournament ranks, string? id) => ranks.TopRanks.FirstOrDefault(row => row.Id == id)?.ScoreDouble ?? 0;

    void SetState()
    {
        if (CanvasContext.Event is not { RoundSchedule: { } schedule } clash)
            return;

        var isOn = schedule.IsInProgress() && !schedule.IsCompleted();
        var (state, result) = schedule.IsCompleted() ? (Ended, _homeScore == _rivalScore ? Unknown : _homeScore > _rivalScore ? HomeWon : RivalWon)
            : !isOn ? (Upcoming, NotBegun)
            : (IsAtHome ? ActiveHome : ActiveInvading, _homeScore == _rivalScore ? Even : _homeScore > _rivalScore ? HomeAhead : RivalAhead);
        _animator.SetIntegerSafe(State, state);
        _animator.SetIntegerSafe(HasScore, state == Upcoming ? 0 : 1);
        _animator.SetIntegerSafe(Result, result);
        _resultText.SetIdentifierParams(result);
        _timerWidget.Present(this, state == Ended ? null : schedule.RemainingTime);
        _timerText.SetContext(state == Upcoming ? Texts.EventStartsContext : state == Ended ? Texts.TournamentEventCompletedContext : Texts.EventEndsContext);

        var canClaim = TournamentListPredicates.IsClaimableEvent(clash);
        _animator.SetBoolSafe(CanClaim, canClaim);
        var price = state == ActiveHome && Price is { } way ? CostOf(way) : null;
        _actionButton.OverrideTextContext(canClaim ? Texts.EventCollectLocale : Text(state == ActiveInvading ? "button_home" : "button_visit"));
        _actionButton.OverrideLayout(price != null ? ButtonLayoutType.LabelAndCost : ButtonLayoutType.LabelOnly);
        if (price != null)
            _actionButton.OverrideResourceContext(price.Cost);
        _actionButton.SetOffReason(Text("waves_first"));
        _actionButton.OverrideInteractable(canClaim || WaveDefenseManager.Instance.GetCurrentWaveDefense() == null);
    }

    static ResourceCostData? CostOf(Resource price)
    {
        if (!long.TryParse(price.Id, CultureInfo.InvariantCulture, out var id) || !PlayerResourcesManager.Instance.TryGetOwnedResourceByID(id, out var owned))
            return null;
        return new ResourceCostData(new ResourceData(owned.Spec, (long)price.AmountUlong), owned);
    }

    void ActionButtonClickedEventHandler()
    {
        if (CanvasContext.Event is not { RoundSchedule: { } schedule } clash)
            return;
        if (TournamentListPredicates.IsClaimableEvent(clash))
        {
            TournamentManager.Instance.ClaimRewardsWithPopup(clash);
            return;
        }

        if (!schedule.IsInProgress() || schedule.IsCompleted())
            return;

        if (ServerTransferManager.Instance.WhyNotDuringAFight() is { } fight)
            MessageBox.Show(fight);
        else if (!IsAtHome)
            MessageBox.Show(MessageBoxContext.Question(Text("home_ask_title"), Text("home_ask"), TransferHome));
        else if (IsLate())
            MessageBox.Show(MessageBoxContext.Message(Text("late_title"), Text("late")));
        else
        {
            var question = MessageBoxContext.Question(Text("visit_title", ServerTransferManager.NameOf((uint)_rivalInstanceId)), DescribeWay(), () => TransferOut(clash));
            question.IsStillTrue = () => !IsLate();
            MessageBox.Show(question);
        }

        bool IsLate() => (schedule.EndTime - DateTimeUtils.UtcNow).TotalSeconds < TournamentManager.Instance.ServerClashEndTransferBlockTime;
    }

    LocaleTextContext DescribeWay() => Price is { } price && CostOf(price) is { } cost
        ? new LocaleTextContext("server_clash_transfer_cost_message_description", "tournaments", [LocaleUtilities.Amount(cost.Cost)])
        : new LocaleTextContext("server_clash_transfer_message_description", "tournaments");

    void TransferOut(EventModel clash)
    {
        var target = GetRivalServerInstanceId(clash.MetaData.GroupInstances, GameWorldManager.Instance.GameWorldId);
        if (target <= 0)
        {
            Debug.LogErrorFormat("{0}::ActionButtonClickedEventHandler - Unable to get rival servers", GetType().Name);
            return;
        }

        CostHelperUtility.Pay(Price is { } price && CostOf(price) is { } cost ? [cost] : null,
            () => ServerTransferManager.Instance.SendStartTemporaryServerTransferRequest((uint)target, clash.ConfigId, null));
    }

    static void TransferHome() => ServerTransferManager.Instance.SendStartRecallToHomeServerTransfer((uint)Hub.App.AccountSystem.GetHomeServerInstanceId(), null);
}
