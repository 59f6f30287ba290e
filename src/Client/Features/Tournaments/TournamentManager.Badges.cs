using System.Collections;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Orvex.Tournaments.TournamentListPredicates;

namespace Vantro.Orvex.Tournaments;

/// <summary>What the badges of events count, and the ways that they point.</summary>
public partial class TournamentManager
{
    const float GoToAchievementWaitTime = 1;

    int _pipCount;
    Routine? _goToAchievementRoutine;

    /// <summary>How many events wait to be joined.</summary>
    public int Pip => _pipCount;

    public void Clear() => _pipCount = 0;

    public void RefreshHud() => RefreshHudDisplay.Trigger();

    public void UpdateEventDetails()
    {
        _pipCount = 0;
        if (TryGetTournaments(EventCategories.Standard, out var tournaments))
            UpdatePips(tournaments);
    }

    public void UpdatePips(IList<ITournament> tournaments)
    {
        _pipCount += tournaments.Count(static tournament => tournament.RoundSchedule?.CurrentState == TournamentState.Open);
        PipType.Tournaments.SetCount(_pipCount);
        RefreshBattlePassPips();
    }

    public void RefreshBattlePassPips() =>
        PipType.BattlePass.SetCount(GetActiveBattlePasses().Sum(static pass => CountRewards(pass.FreeEvent!) + (pass.HasPremiumBattlePass() ? CountRewards(pass.PremiumEvent!) : 0)));

    /// <summary>Events with a prize that waits, those around a season apart. The season itself counts its prizes one by one.</summary>
    void RefreshPrizePips()
    {
        var won = _shownCategories.Where(static category => category != EventCategories.BattlePassSeason).SelectMany(In).Where(IsClaimableEvent).ToList();
        var ofSeason = won.Count(IsOfSeason);
        PipType.SeasonPrizes.SetCount(ofSeason);
        PipType.EventPrizes.SetCount(won.Count - ofSeason);
    }

    /// <summary>Seasons have their own tab, unless they want to stand among the others.</summary>
    public static bool IsOfSeason(ITournament tournament) => (tournament.IsBattlePass || tournament.IsBattlePassScoringEvent) && tournament.Priority >= 0;

    public void RefreshAchievementPips() => PipType.FieldTrainings.SetCount(In(EventCategories.FieldTraining).Sum(CountRewards));
    public void RefreshAchievementCategoryPips() => PipType.FieldTrainingCategories.SetCount(GetClaimableAchievementsCategoriesCount());
    public void RefreshAllAchievementDataPips() => PipType.FieldTrainingAll.SetCount(Pips.GetPipCount(PipType.FieldTrainings) + Pips.GetPipCount(PipType.FieldTrainingCategories));

    /// <summary>How many of its prizes can be claimed.</summary>
    public static int CountRewards(EventModel model)
    {
        var count = 0;
        for (var i = 0; i < model.Tiers.Count; i++)
            count += model.Tiers[i] is EventReward { IsTournamentRewardClaimable: true } ? 1 : 0;
        return count;
    }

    public bool TryGetAchievements(out IList<EventModel> achievements)
    {
        achievements = [.. In(EventCategories.FieldTraining)];
        return Service != null;
    }

    public bool TryGetAchievementCategories(out IList<EventModel> categories)
    {
        categories = [.. In(EventCategories.FtCategory)];
        return Service != null;
    }

    public int GetClaimableAchievementsCategoriesCount() => In(EventCategories.FtCategory).Sum(CountRewards);

    /// <summary>How many achievements of a category can be claimed.</summary>
    public int GetClaimableAchievementsCategoryByIdCount(long id) =>
        TryGetTournamentsByFieldTrainingCategoryId(id, out var achievements) ? achievements.Count(static achievement => achievement.CanClaim) : 0;

    /// <summary>How many prizes the category itself has for the player.</summary>
    public int GetClaimableMilestonesCategoryByIdCount(long id) => In(EventCategories.FtCategory).Where(category => category.Id == id).Sum(CountRewards);

    public AchievementsConfig? GetAchievementsConfig() => _specServiceCached.Service?.GetAchievementsConfig();

    public void GoToTournamentDetails(long eventId)
    {
        if (!TryGetTournament(eventId, out var tournament))
        {
            Debug.LogErrorFormat("No such tournament: {0}", eventId);
            return;
        }

        var section = tournament.Category == EventCategories.ServerClashEvent ? SectionID.Tournament_Detail_ServerClash
            : tournament.Category == EventCategories.BattlePassSeason ? SectionID.BattlePass_Main : SectionID.Tournament_Detail;
        section.Enter(new SceneArgs { [TournamentDetailSceneArguments.Key] = new TournamentDetailSceneArguments(tournament.EventId) });
    }

    /// <summary>Shows an achievement among those of its category: first all categories, then that one.</summary>
    public void GoToAchievementCategory(long eventId)
    {
        if (!TryGetTournament(eventId, out var tournament))
        {
            Debug.LogErrorFormat("No such tournament: {0}", eventId);
            return;
        }

        if (tournament.Category != EventCategories.FieldTraining)
            return;
        SectionID.Achievement_List_Buckets.Enter();
        StopRoutine(_goToAchievementRoutine);
        _goToAchievementRoutine = StartRoutine(GoToAchievement((EventModel)tournament));
    }

    static IEnumerator GoToAchievement(EventModel achievement)
    {
        while (SectionManager.IsChanging)
            yield return null;
        yield return GoToAchievementWaitTime;
        if (!SectionID.Achievement_List_Buckets.IsCurrent)
            yield break;
        AchievementStaticEvents.TriggerSelectedBucketEvent(achievement.CategoryGroupId);
        SectionID.Achievement_List_Events.Enter(new SceneArgs
        {
            [TournamentSelectionSceneArguments.Key] = new TournamentSelectionSceneArguments(achievement.FieldTrainingCategoryId),
            [TournamentSelectionSceneArguments.EventKey] = new TournamentSelectionSceneArguments(achievement.EventId)
        });
    }

    void RefreshClaimPips()
    {
        RefreshBattlePassPips();
        RefreshPrizePips();
        RefreshAchievementPips();
        RefreshAchievementCategoryPips();
        RefreshAllAchievementDataPips();
    }
}
