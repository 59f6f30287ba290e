/*
 * Shows a commander's skill trees, resources and officer info, and opens a popup for a skill.
 * Binding fills the widgets and takes hold of the shared ResearchContext; AboutToShow may then
 * reopen the selected skill, and sets the animator. OpenProjectPopup writes its selection into
 * that shared context, and when the context reports a changed project, the trees scroll to the
 * skill.
 */
using System;

namespace Vantro.Orvex.Drevaner;

/// <summary>All that a patron can be taught. A tap on a skill opens it.</summary>
public class DrevanerSkillTreesViewController : ViewController<DrevanerSkillTreesCanvasContext>, IResearchProjectViewController
{
    static readonly int s_isReady = NameHash.Of("IsReady");
    static readonly int s_isLocked = NameHash.Of("IsLocked");

    [Stored] SemaphoreButtonListener _infoButton;
    [Stored] MessageBoxContext _infoMessageContext;
    [Stored] DrevanerSkillTreeGroupWidget _skillTreesWidget;
    [Stored] BackButtonViewController _backButtonViewController;
    [Stored] OfficerInfoWidget _officerInfoWidget;

    /// <summary>Tells of an officer who hasn't joined.</summary>
    [Stored] OfficerInfoWidget _officerPopUpInfo;
    [Stored] SceneObject _slottedTag;
    [Stored] Animator _animator;
    [Stored] GenericHudResourcesWidget _resources;

    ResearchContext? _researchContext;

    static ResearchManager Research => Hub.ResearchManager;

    public void ResolveReferences(ResearchProject project) => Research.ResolveReferences(project);

    public void OpenProjectPopup(ResearchProject project)
    {
        // Needs a popup loader, a bound research context and a project that may be viewed; if one
        // is lacking, the call does nothing and the selection stays as it was.
        if (CanvasContext.PopupLoadAndShow == null || _researchContext is not { } context || !Research.CanViewResearchProject(project))
            return;

        (context.SelectedTree, context.SelectedProject) = (project.Tree, project);
        // The popup is handed the shared context and not the project, so the selection has to be
        // written before this call.
        CanvasContext.PopupLoadAndShow.LoadAndShowWithContext(context);
    }

    public void ScrollToSkill(ResearchProject skill) => _skillTreesWidget.ScrollToSkill(skill);

    protected override void OnDidBindCanvasContext()
    {
        var commander = CanvasContext.Commander;
        _skillTreesWidget.Present(this, new DrevanerSkillTreeGroupWidgetContext { SkillTrees = CanvasContext.CommanderSkillTrees });
        _resources.Present(this, CanvasContext.ResourceList);
        _researchContext = Research.ResearchContext;
        Hear(_researchContext.DirtyFlagsObservable, HandleReactiveEvent);
        _officerInfoWidget.Present(this, commander);
        _officerPopUpInfo.Present(this, commander);
        // Looked up by id among the commander slots, once for each binding.
        _slottedTag.SetActive(DrevanerManager.Instance.GetCommanderSlots().Exists(slot => slot.SlotItemId == commander.Id));
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        // OpenProjectPopup and HandleReactiveEvent both test this field, so null stops them from
        // acting on a released screen.
        _researchContext = null;
        _skillTreesWidget.Drop();
        _officerInfoWidget.Drop();
        _officerPopUpInfo.Drop();
    }

    protected override void AboutToShow()
    {
        Hear(_infoButton.onClick, OnInfoButtonPressed);
        Hear(ref _backButtonViewController.OnBackButtonClicked, BackButtonClickedHandler);

        // The selection is shared with other screens of research, so it may be no skill at all or
        // belong to another commander. It is reopened only if its tree is among those shown here.
        if (_researchContext?.SelectedProject is { IsSkill: true } skill && Array.Exists(CanvasContext.CommanderSkillTrees, tree => tree.Id == skill.Tree?.Id))
            OpenProjectPopup(skill);
        _animator.SetBoolSafe(s_isReady, true);
        _animator.SetBoolSafe(s_isLocked, CanvasContext?.Commander.State == OfficerState.Locked);
    }

    protected override void AboutToHide()
    {
        // An open skill is hidden along with the screen; a missing context or loader is passed
        // over.
        if (CanvasContext?.PopupLoadAndShow != null)
            CanvasContext.PopupLoadAndShow.Hide();
        _animator.SetBoolSafe(s_isReady, false);
        _animator.SetBoolSafe(s_isLocked, false);
    }

    /// <summary>The way back leads out of an open skill first.</summary>
    bool BackButtonClickedHandler() => CanvasContext?.PopupLoadAndShow == null || !CanvasContext.PopupLoadAndShow.IsShownOrShowing;

    void HandleReactiveEvent(int flags)
    {
        // The flags are a bit mask and may carry other changes as well. Only the project bit moves
        // the trees, and only while the selected project is a skill.
        if ((flags & ResearchContext.ProjectChanged) != 0 && _researchContext?.SelectedProject is { IsSkill: true } skill)
            ScrollToSkill(skill);
    }

    void OnInfoButtonPressed() => MessageBox.Show(_infoMessageContext);
}
