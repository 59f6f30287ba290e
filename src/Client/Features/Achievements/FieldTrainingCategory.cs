using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Achievements;

/// <summary>Achievements that belong together, and how many of them the player has.</summary>
public class FieldTrainingCategory(long id, EventModel eventModel) : TournamentGroup(id, eventModel)
{
    /// <summary>The trainings in their order.</summary>
    public List<ITournament> Achievements { get; private set; } = [];

    // The state as it was worked out last.
    public IAchievement.CategoryStates State { get; private set; }
    public int CompletedAchievements { get; private set; }

    /// <summary>Each of them learns its place: it may have to wait for the one before.</summary>
    public void AddAchievementsList(IEnumerable<ITournament>? achievements)
    {
        Achievements = [.. (achievements ?? []).OrderBy(static achievement => achievement.Priority)];
        foreach (var (place, achievement) in Achievements.Index())
        {
            (achievement.EventIndex, achievement.IsFirstEventInBucket, achievement.IsLastEventInBucket) = (place, place == 0, place == Achievements.Count - 1);
            achievement.CategoryShouldRespectPriority = EventModel is { ShouldRespectPriority: true };
            if (achievement is EventModel model)
                model.TournamentGroupEvents = Achievements;
        }
    }

    public void CalculateState()
    {
        CompletedAchievements = CountCompletedAchievements();
        State = CountCollectedAchievements() == Achievements.Count && EventModel is { } category && category.AreAllMilestonesClaimed() ? IAchievement.CategoryStates.CompletedAndClaimed
            : CompletedAchievements == Achievements.Count ? IAchievement.CategoryStates.Completed
            : IAchievement.CategoryStates.Active;
    }

    public bool IsClaimed() => State == IAchievement.CategoryStates.CompletedAndClaimed;

    /// <summary>Counts those whose reward was taken.</summary>
    public int CountCollectedAchievements() => Achievements.Count(static achievement => achievement.Tiers is [{ HasClaimed: true }, ..]);
    public int CountCompletedAchievements() => Achievements.Count(static achievement => achievement.PointsRemainingToCompleteAllMilestones <= 0);
}
