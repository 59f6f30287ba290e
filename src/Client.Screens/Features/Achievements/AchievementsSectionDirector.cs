namespace Vantro.Orvex.Achievements;

/// <summary>Leads to all categories of achievements, or to one of them. Both are a tab of the missions.</summary>
public class AchievementsSectionDirector : MissionsSectionDirector
{
    [Stored] bool _isAboutOneCategory;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var args = storage.LastTriggerArgs as SceneArgs;
        if (base.InitializeLocalContext(storage) is not MissionContext context)
            return null;

        // On the way back to a category the last choice is still there.
        if (!_isAboutOneCategory)
            context.SelectedAchievementCategory = MissionContext.NoAchievement;
        else if (args?[TournamentSelectionSceneArguments.Key] is TournamentSelectionSceneArguments category)
            context.SelectedAchievementCategory = category.GroupId;
        context.SelectedAchievementOnToast = args?[TournamentSelectionSceneArguments.EventKey] is TournamentSelectionSceneArguments achievement ? achievement.GroupId : MissionContext.NoAchievement;
        return context;
    }
}
