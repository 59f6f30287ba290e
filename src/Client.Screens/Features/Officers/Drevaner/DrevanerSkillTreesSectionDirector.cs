namespace Vantro.Orvex.Drevaner;

public class DrevanerSkillTreesSectionDirector : SectionDirectorLoadAndShow
{
    /// <summary>Opens a skill.</summary>
    [Stored] GenericLoadAndShowUI _popupLoadAndShow;

    /// <summary>Whoever comes for a skill gets the patron who was shown last.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var commander = storage.LastTriggerArgs as Officer
            ?? (Hub.ResearchManager.ResearchContext.SelectedProject is { IsSkill: true, Tree: { } tree } ? DrevanerManager.FindCommander(tree.EntityId) : null);
        return DrevanerManager.Instance.GetDrevanerSkillTreeCanvasContext(commander, _popupLoadAndShow);
    }
}
