using System.Linq;

namespace Vantro.Orvex.Research;

/// <summary>A tree to choose, with what is being researched in it.</summary>
public class ResearchLandingListItemWidget : Widget<ResearchLandingListItemContext>
{
    static readonly int Progress = NameHash.Of("Progress");
    static readonly LocaleTextContext NoneRunning = new("research_none_running", "research");
    static readonly LocaleTextContext AllResearched = new("research_all_done", "research");

    [Stored] TextLocalizer _title;

    /// <summary>How many levels of the tree are researched, in words and as a bar.</summary>
    [Stored] TextLocalizer _levels;
    [Stored] Animator _levelsBar;
    [Stored] ImageSelector _backgroundImage;
    [Stored] ImageSelector _picture;
    [Stored] ResearchProjectWidget _researchProjectWidget;
    [Stored] BuffUpgradeWidget _currentBuffWidget;

    /// <summary>Says that nothing is being researched, or that nothing is left to be.</summary>
    [Stored] SceneObject _idle;
    [Stored] TextLocalizer _idleWords;

    /// <summary>Leads to the tree, as the whole card does.</summary>
    [Stored] SceneObject _choose;

    protected override void OnDidBindContext()
    {
        var art = Context.ResearchTreeSpec.IdRefs.ArtId;
        _title.SetIdentifierParams(art);
        _backgroundImage.Identifier = $"research_tree_image_id_{art}";
        _picture.Identifier = $"research_card_{art}";
        if (Context.ActiveResearchProject == null)
            return;

        _currentBuffWidget.SetShown(Context.BuffUpgradeData != null);
        if (Context.BuffUpgradeData != null)
            _currentBuffWidget.Present(null, Context.BuffUpgradeData);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var (researched, maximum) = (0, 0);
        Hub.ResearchManager.GetResearchLevel(Context.ResearchTreeSpec.Projects.Where(static id => id >= 0).ToList(), ref researched, ref maximum);
        _levels.SetTextParameters(researched, maximum);
        _levelsBar.SetFloat(Progress, maximum == 0 ? 0 : (float)researched / maximum);
        _researchProjectWidget.SetShown(Context.ActiveResearchProject != null);
        _idle.SetActive(Context.ActiveResearchProject == null);
        _idleWords.SetContext(researched < maximum ? NoneRunning : AllResearched);
        _choose.SetActive(researched < maximum);
        if (Context.ActiveResearchProject != null)
            _researchProjectWidget.Present(null, Context.ActiveResearchProject);
    }

    protected override void OnAboutToReleaseContext()
    {
        _researchProjectWidget.Drop();
        _currentBuffWidget.Drop();
    }
}
