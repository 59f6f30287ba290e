using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>Events that begin, bring points or have a prize; achievements half done and done; the treasury. Whoever comes back later finds badges instead.</summary>
public class ToastTournamentObserver : ToastObserver
{
    const string Kind = "Event";
    const string TreasuryReminderTimeKey = "TreasuryReminderTime";

    static readonly TimeSpan _betweenProgress = TimeSpan.FromMinutes(2);
    static readonly TimeSpan _betweenPoints = TimeSpan.FromMinutes(10);
    static readonly TimeSpan _betweenPrizes = TimeSpan.FromMinutes(5);
    static readonly TimeSpan _betweenTreasuryReminders = TimeSpan.FromHours(22);

    /// <summary>Each round of each event is announced once.</summary>
    readonly HashSet<(long Event, DateTime Start)> _begun = [];
    DateTime _lastTreasuryProgress;

    /// <summary>When the session began, if there were none since.</summary>
    DateTime _lastPoints;
    DateTime _lastPrize;

    /// <summary>Nearly every deed brings points. Those that come soon after others were told wait here, and the next ones after that tell the sum.</summary>
    TournamentToast? _gathered;
    bool _isKeyMissing;

    static DateTime NextTreasuryReminder
    {
        get => long.TryParse(UserPrefs.GetString(TreasuryReminderTimeKey, true), CultureInfo.InvariantCulture, out var ticks) && ticks > 0
            && ticks < DateTime.MaxValue.Ticks ? new DateTime(ticks, DateTimeKind.Utc) : default;
        set => UserPrefs.SetString(TreasuryReminderTimeKey, value.Ticks.ToString(CultureInfo.InvariantCulture), true);
    }

    /// <summary>Whether the player has no menu yet that would lead to an event.</summary>
    static bool IsTooEarly => TutorialManager.HidesBadges;
    static TournamentManager Tournaments => TournamentManager.Instance;
    static ToastManager Toasts => ToastManager.Instance;

    protected override void Listen()
    {
        (_isKeyMissing, _lastPrize, _gathered) = (false, default, null);
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        TournamentStaticEvents.OnRoundStartedEvent += OnTournamentNewRoundStarted;
        TournamentStaticEvents.OnTournamentStateChangedEvent += TellBeginning;
        TournamentStaticEvents.OnScoreChangedEvent += OnTournamentScoreChange;
        TournamentStaticEvents.OnClaimableTournamentRewardEvent += OnClaimable;
        TreasuryManager.OnTreasuryEventStateChanged += OnTreasuryStateChanged;
    }

    void OnGameSessionStarted() => _lastPoints = DateTimeUtils.UtcNow;

    protected override void OnUpdate()
    {
        if (!_isKeyMissing || !Toasts.HasSessionStarted || NextTreasuryReminder > DateTimeUtils.UtcNow)
            return;
        NextTreasuryReminder = DateTimeUtils.UtcNow + _betweenTreasuryReminders;
        TellTreasuryFull(null);
    }

    void OnTournamentNewRoundStarted(EventCategoriesMask categories, IList<ITournament> tournaments)
    {
        foreach (var tournament in tournaments)
            TellBeginning(tournament);
    }

    /// <summary>A round may be known long before it opens.</summary>
    void TellBeginning(ITournament tournament)
    {
        if (tournament.Category.Value is EventCategories.Values.Standard or EventCategories.Values.Playerlifecycle
            && tournament.RoundSchedule is { CurrentState: TournamentState.Open or TournamentState.Joined } schedule
            && !IsTooEarly && !IsExpired(schedule.StartTime, Kind) && _begun.Add((tournament.EventId, schedule.StartTime)))
            EnqueueToast(TournamentToast.Create(tournament, _localeSettings.TournamentBegunContext, _localeSettings, OpenEvent));
    }

    /// <summary>The points of a clash are those of a whole server, so they are no news of the player.</summary>
    void OnTournamentScoreChange(IList<ITournament> tournaments)
    {
        foreach (var tournament in tournaments)
        {
            if (IsTooEarly || IsExpired(tournament.ScoreModifiedTime, Kind))
                continue;
            switch (tournament.Category.Value)
            {
                case EventCategories.Values.Standard or EventCategories.Values.BattlePassSeason or EventCategories.Values.BattlePassEvent or EventCategories.Values.Playerlifecycle:
                    TellPoints((EventModel)tournament);
                    break;
                case EventCategories.Values.TreasuryProgress or EventCategories.Values.TreasuryReward:
                    TellTreasury(tournament);
                    break;
                case EventCategories.Values.FieldTraining when ShouldShowAchievementsToast(tournament, out var goal):
                    EnqueueToast(new Toast(ToastState.Achievement, TournamentToast.NameOf(tournament), _localeSettings.AchievementIconId, OpenAchievement, GameEvents.TOASTS_SHOW_NEUTRAL, tournament)
                    {
                        SecondaryTextLocaleTextContext = new LocaleTextContext(_localeSettings.AchievementContext) { TextParameters = [LocaleUtilities.LocalizeNumberNoZeroes(Math.Min(tournament.LocalPlayer!.ScoreDouble, goal)), LocaleUtilities.LocalizeNumberNoZeroes(goal)] }
                    });
                    break;
            }
        }
    }

    /// <summary>A prize says more than the points that have brought it.</summary>
    void TellPoints(EventModel tournament)
    {
        if (tournament.IsReachedMilestone || tournament is { IsRewardClaimable: true, HasReachedStep: true }
            || tournament is { IsBattlePass: true, IsPremiumBattlePassSeason: false } || tournament.LocalPlayer is not { ScoreDelta: > 0 }
            || Toasts.Context.ToastQueue.OfType<TournamentToast>().Any(waiting => waiting.TryAdd(tournament, _localeSettings)))
            return;
        if (_gathered?.TryAdd(tournament, _localeSettings) != true)
            _gathered = TournamentToast.CreatePoints(tournament, _localeSettings, OpenEvent);
        if (_lastPoints + _betweenPoints > DateTimeUtils.UtcNow)
            return;

        (var points, _gathered, _lastPoints) = (_gathered!, null, DateTimeUtils.UtcNow);
        EnqueueToast(points);
    }

    void OnClaimable(ITournament tournament)
    {
        if (IsTooEarly || tournament.Category.Value is not (EventCategories.Values.Standard or EventCategories.Values.BattlePassEvent or EventCategories.Values.Playerlifecycle))
            return;
        var isOver = tournament.RoundSchedule?.IsCompleted() == true;
        if (IsExpired(isOver ? tournament.RoundSchedule!.EndTime : tournament.ScoreModifiedTime, Kind) || !isOver && _lastPrize + _betweenPrizes > DateTimeUtils.UtcNow)
            return;
        // The badge counts those that come soon after another one.
        _lastPrize = DateTimeUtils.UtcNow;
        EnqueueToast(TournamentToast.Create(tournament, isOver ? _localeSettings.TournamentWonContext : _localeSettings.TournamentPrizeContext, _localeSettings, OpenEvent,
            () => tournament.IsRewardClaimable));
    }

    /// <summary>Half of it, and all of it, by however much a deed has gone past that.</summary>
    static bool ShouldShowAchievementsToast(ITournament achievement, out double goal)
    {
        goal = achievement.HighestRewardHighScorePosition;
        if (!(Tournaments.GetAchievementsConfig()?.MaxLevel >= LocalPlayer.Level) || achievement.LocalPlayer is not { } own || goal <= 0)
            return false;
        var (before, now) = (own.ScoreDouble - own.ScoreDelta, own.ScoreDouble);
        return HasPassed(goal) || HasPassed(Math.Ceiling(goal / 2));

        bool HasPassed(double mark) => before < mark && now >= mark;
    }

    void TellTreasury(ITournament tournament)
    {
        var (now, score) = (DateTimeUtils.UtcNow, tournament.LocalPlayer?.ScoreDouble ?? 0);
        var goal = Math.Max(tournament.HighestRewardHighScorePosition, score);
        if (score >= goal)
        {
            // The points go on growing when the treasure has been taken.
            if (tournament.Category != EventCategories.TreasuryProgress || NextTreasuryReminder > now || !NeedsKey())
                return;
            NextTreasuryReminder = now + _betweenTreasuryReminders;
            TellTreasuryFull(tournament);
        }
        else if (_lastTreasuryProgress + _betweenProgress <= now)
        {
            _lastTreasuryProgress = now;
            EnqueueToast(new Toast(ToastState.TreasuryProgress, _localeSettings.TreasuryTitleContext, _localeSettings.TreasuryIconId, OpenTreasury, GameEvents.TOASTS_SHOW_NEUTRAL, tournament)
            {
                SecondaryTextLocaleTextContext = new LocaleTextContext(_localeSettings.ProgressContext) { TextParameters = [LocaleUtilities.LocalizeNumberNoZeroes(score), LocaleUtilities.LocalizeNumberNoZeroes(goal)] }
            });
        }
    }

    void TellTreasuryFull(ITournament? tournament) =>
        EnqueueToast(new Toast(ToastState.TreasuryFull, _localeSettings.TreasuryCompleteLocale, _localeSettings.TreasuryIconId, OpenTreasury, GameEvents.TOASTS_SHOW_POSITIVE, tournament)
        {
            SecondaryTextLocaleTextContext = _localeSettings.TreasuryCompleteSecondaryLocale, IsStillTrue = NeedsKey
        });

    static bool NeedsKey() => TreasuryData.GetTournament(EventCategories.TreasuryReward) is { PointsRemainingToCompleteAllMilestones: > 0 };

    void OnTreasuryStateChanged(TreasuryEventState state) => _isKeyMissing = state == TreasuryEventState.PlayerRequiresKey;

    static void OpenEvent(Toast toast)
    {
        if (toast is TournamentToast { IsOfSeveral: true })
            SectionID.Tournament_Group_Selection.Enter(TournamentSelectionDirector.TabOf((ITournament)toast.Data!));
        else
            Tournaments.GoToTournamentDetails(((ITournament)toast.Data!).EventId);
    }

    static void OpenAchievement(Toast toast) => Tournaments.GoToAchievementCategory(((ITournament)toast.Data!).EventId);
    static void OpenTreasury(Toast toast) => SectionID.Treasury.Enter();
}
