using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using static Vantro.Orvex.Tournaments.TournamentListPredicates;

namespace Vantro.Orvex.Tournaments;

/// <summary>Which events share a card. Each call makes new groups; the events in them are those that everybody has.</summary>
public partial class TournamentManager
{
    public const long DefaultSyntheticGroupId = -1;

    readonly TournamentComparer _eventsListComparer = new(SortByNotCompleted, SortByInProgress, SortByPriority);
    readonly TournamentGroupByEventComparer _sortedGroupByEventComparer = new(SortByNotCompleted, SortByInProgress, SortByPriority);

    /// <summary>True for an event that belongs to no group.</summary>
    public static bool IsSyntheticGroup(long id) => id < 0;

    public bool TryGetTournamentGroups(EventCategories category, [NotNullWhen(true)] out List<TournamentGroup>? groups)
    {
        var syntheticGroupId = DefaultSyntheticGroupId;
        return TryGetTournamentGroups(category, out groups, ref syntheticGroupId);
    }

    /// <param name="syntheticGroupId">For the next event that belongs to no group.</param>
    /// <returns>False only for a category that there isn't.</returns>
    public bool TryGetTournamentGroups(EventCategories category, [NotNullWhen(true)] out List<TournamentGroup>? groups, ref long syntheticGroupId)
    {
        groups = null;
        if (!TryGetCategory(category, out var events))
            return false;

        groups = [];
        var byId = new Dictionary<long, TournamentGroup>();
        foreach (var model in events)
        {
            TournamentGroup group;
            if (model.HasFieldTrainingCategory)
            {
                if (!TryGetEventModel(model.FieldTrainingCategoryId, out var owner))
                {
                    Debug.LogError($"TournamentManager >> Can't find a FtCategory event with {model.FieldTrainingCategoryId} id.");
                    continue;
                }

                group = GetTournamentGroup(byId, false, model.FieldTrainingCategoryId, owner);
            }
            else if (model.Bucket is { } bucket)
            {
                group = GetTournamentGroup(byId, true, bucket.Id, model);
            }
            else
            {
                group = GetTournamentGroup(byId, false, syntheticGroupId--, model);
                if (category == EventCategories.FtCategory)
                    SetupCategoryAchievements(model.Id, (FieldTrainingCategory)group);
            }

            if (byId.TryAdd(group.Id, group))
                groups.Add(group);
            group.AddTournament(model);
        }

        return true;
    }

    /// <summary>Groups of several categories with the same id become one. False without any.</summary>
    public bool TryGetTournamentGroups(EventCategories[] categories, out IList<TournamentGroup> groups)
    {
        var (byId, all, syntheticGroupId) = (new Dictionary<long, TournamentGroup>(10), new List<TournamentGroup>(), DefaultSyntheticGroupId);
        foreach (var category in categories)
        {
            if (!TryGetTournamentGroups(category, out var some, ref syntheticGroupId))
                continue;
            foreach (var group in some)
            {
                // A season shows one card for its two tracks.
                if (category == EventCategories.BattlePassSeason)
                    group.Tournaments.RemoveAll(static season => season is not EventModel { IsPremiumBattlePassSeason: true, RoundSchedule.CurrentState: TournamentState.Joined });
                if (byId.TryAdd(group.Id, group))
                    all.Add(group);
                else
                    byId[group.Id].AddTournaments(group.Tournaments);
            }
        }

        groups = all;
        return all.Count > 0;
    }

    public static TournamentGroup GetTournamentGroup(IReadOnlyDictionary<long, TournamentGroup> groups, bool hasBucket, long id, EventModel model) =>
        groups.TryGetValue(id, out var group) ? group : hasBucket ? new TournamentGroup(model.Bucket!) : new FieldTrainingCategory(id, model);

    /// <summary>What runs comes first, in the groups and among them.</summary>
    public void SortTournamentGroups(IList<TournamentGroup>? groups)
    {
        if (groups == null)
            return;
        foreach (var group in groups)
            group.Tournaments.SafeSort(_eventsListComparer);
        groups.SafeSort(_sortedGroupByEventComparer);
    }

    void SetupCategoryAchievements(long id, FieldTrainingCategory category)
    {
        if (!TryGetTournamentsByFieldTrainingCategoryId(id, out var achievements))
            return;
        category.AddAchievementsList(achievements);
        category.CalculateState();
    }
}
