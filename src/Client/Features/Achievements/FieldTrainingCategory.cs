using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Achievements;

/// <summary>Achievements that belong together, and how many of them the player has.</summary>
public class FieldTrainingCategory(long id, EventModel eventModel) : TournamentGroup(id, eventModel)
{
    public List<ITournament> Achievements { get; private set; } = [];

    // As they were when the state was worked out last.
    public IAchievement.CategoryStates State { get; private set; }
    public int CompletedAchievements { get; private set; }

    public void AddAchievementsList(IEnumerable<ITournament>? achievements) => Achievements = [.. achievements ?? []];

    public void CalculateState()
    {
        CompletedAchievements = CountCompletedAchievements();
        State = CountCollectedAchievements() == Achievements.Count && EventModel is { } category && category.AreAllMilestonesClaimed() ? IAchievement.CategoryStates.CompletedAndClaimed
            : CompletedAchievements == Achievements.Count ? IAchievement.CategoryStates.Completed
            : IAchievement.CategoryStates.Active;
    }

    public bool IsClaimed() => State == IAchievement.CategoryStates.CompletedAndClaimed;

    /// <summary>Their reward was taken.</summary>
    public int CountCollectedAchievements() => Achievements.Count(static achievement => achievement.Tiers is [{ HasClaimed: true }, ..]);
    public int CountCompletedAchievements() => Achievements.Count(static achievement => achievement.PointsRemainingToCompleteAllMilestones <= 0);
}
