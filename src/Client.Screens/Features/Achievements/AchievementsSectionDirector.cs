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

        if (!_isAboutOneCategory)
            context.SelectedAchievementCategory = MissionContext.NoAchievement;
        else if (args?[TournamentSelectionSceneArguments.Key] is TournamentSelectionSceneArguments category)
            context.SelectedAchievementCategory = category.GroupId;
        context.SelectedAchievementOnToast = args?[TournamentSelectionSceneArguments.EventKey] is TournamentSelectionSceneArguments achievement ? achievement.GroupId : MissionContext.NoAchievement;
        return context;
    }

    /// <summary>All lists of missions share what is chosen.</summary>
    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isDone = base.OnSectionExitSleepOrDrop(status, storage, ref answer);
        if (_isAboutOneCategory && _context is MissionContext shown)
            storage.SetState(MySectionId, new SceneArgs { [TournamentSelectionSceneArguments.Key] = new TournamentSelectionSceneArguments(shown.SelectedAchievementCategory) });
        return isDone;
    }
}
