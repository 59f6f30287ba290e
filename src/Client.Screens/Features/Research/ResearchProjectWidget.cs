using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Research;

/// <summary>A project in its tree, and wherever else it is shown. It tells its animator what the project is like; a tap opens it, or collects what is done.</summary>
public partial class ResearchProjectWidget : Widget<ResearchProject>
{
    const string _researchHeaderIdentifier = "research_screen_title";
    const string _researchingHeaderIdentifier = "research_in_progress";

    /// <summary>Each can change what any project is like.</summary>
    static readonly GameEvents[] s_changes = [GameEvents.SHOP_CONVERTED_RESOURCES, GameEvents.RESEARCH_STARTED_RESEARCH, GameEvents.RESEARCH_SKILL_SELECTED];

    [Stored] Animator _stateAnimator;
    [Stored] ImageSelector _projectImage;
    [Stored] TextLocalizer _nameLabel;
    [Stored(Optional = true)] TextLocalizer? _descriptionLabel;
    [Stored(Optional = true)] TextLocalizer? _researchHeaderTextLocalizer;
    [Stored(Optional = true)] TextLocalizer? _levelRequirementLabel;
    [Stored] ProgressBarWidget _progressBar;
    [Stored(Optional = true)] TimerWidget? _timer;

    /// <summary>What it does, and will do a level higher.</summary>
    [Stored(Optional = true)] BuffUpgradeWidget? _effect;

    /// <summary>Says it in words where no figure does.</summary>
    [Stored(Optional = true)] TextLocalizer? _effectInWords;
    [Stored(Optional = true)] SemaphoreButtonListener? _button;
    [Stored(Optional = true)] Image? _researchArtImage;
    [Stored(Optional = true)] ImageSelector? _researchTreeArtImage;
    [Stored(Optional = true)] Image? _cooldownIndicator;
    [Stored(Optional = true)] Material? _normalMaterial;
    [Stored(Optional = true)] Material? _lockedMaterial;
    [Stored(Optional = true)] TooltipTrigger? _toolTip;

    readonly List<ResearchProject> _targetResearchProjects = [];
    TimerDataContext? _cooldownTimer;

    protected override void OnUpdate()
    {
        if (_cooldownTimer is not { } timer)
            return;
        timer.Tick(Clock.Delta);
        timer.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    protected override void OnDidBindContext()
    {
        foreach (var change in s_changes)
            change.Subscribe(OnGameEvent);

        if (!Context.HasReferences && !Context.IsSynthetic && m_provider is IResearchProjectViewController screen)
            screen.ResolveReferences(Context);
        foreach (var target in (Context.IncomingRequirements ?? []).Select(static requirement => requirement.TargetResearchProject).OfType<ResearchProject>())
        {
            _targetResearchProjects.Add(target);
            target.DirtyFlagsObservable.Subscribe(HandleRequirementReactiveEvent, ResearchProject.DirtyFlagsConsts.Level);
        }

        _progressBar.Present(null, Context.Progress);
        if (_button != null)
        {
            Hear(_button.onClick, OnProjectClicked);
            _button.SetSemaphoreIdentifiers(Context.GetCategoryHash(ActionType.Upgrade), Context.Id);
        }

        ShowJob();
        if (_levelRequirementLabel != null)
            _levelRequirementLabel.SetTextParameters(GetModuleLevelRequirement());
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var change in s_changes)
            change.Unsubscribe(OnGameEvent);

        _targetResearchProjects.ForEach(target => target.DirtyFlagsObservable.Unsubscribe(HandleRequirementReactiveEvent));
        _targetResearchProjects.Clear();
        _progressBar.Drop();
        _timer.Drop();
        _effect.Drop();
        StopCooldown();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _projectImage.SetIdentifierParams(Context.IdRefs.ArtId);
        if (!Context.IsSynthetic)
            _nameLabel.SetIdentifierParams(Context.IdRefs.LocaId);
        if (_descriptionLabel != null)
            _descriptionLabel.SetIdentifierParams(Context.IdRefs.LocaId);
        _effect.Present(null, Context.Buffs.FirstOrDefault() is { } buff ? new BuffUpgradeData(buff, null, Context.IsMaxLevel) : null);
        if (_effectInWords != null)
        {
            _effectInWords.SceneObject.SetActive(!Context.HasBuffs);
            _effectInWords.SetIdentifierParams(Context.IdRefs.LocaId);
            _effect!.SceneObject.SetActive(Context.HasBuffs);
        }

        if (_toolTip != null)
            Explain([Context.IdRefs.LocaId]);
        if (_researchTreeArtImage != null && Context.Tree != null)
            _researchTreeArtImage.SetIdentifierParams(Context.Tree.IdRefs.ArtId);
        EvaluateState();
    }

    protected override void ClearWidgetData()
    {
        foreach (var image in new[] { _projectImage, _researchTreeArtImage })
        {
            if (image != null)
                image.ClearIdentifierParams();
        }

        foreach (var label in new[] { _nameLabel, _descriptionLabel })
        {
            if (label != null)
                label.ClearIdentifierParams();
        }

        if (_toolTip != null)
            Explain(null);
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if ((dirtyFlags & ResearchProject.DirtyFlagsConsts.JobStatus) != 0)
            ShowJob();
        base.HandleReactiveInt(dirtyFlags);
    }

    void ShowJob()
    {
        var job = Context.GetActionJob(ActionType.Upgrade);
        if (_researchHeaderTextLocalizer != null)
            _researchHeaderTextLocalizer.Identifier = job is { State: not JobState.Complete } ? _researchingHeaderIdentifier : _researchHeaderIdentifier;
        _timer.Present(null, job);
    }

    void Explain(object[]? parameters)
    {
        if (_toolTip!.Description is { } description)
            description.IdentifierParameters = parameters;
        if (_toolTip.Header is { } header)
            header.IdentifierParameters = parameters;
    }

    void OnProjectClicked()
    {
        if (!Context.GetActionStatus(ActionType.Upgrade).IsSameOrder(ActionStatus.Complete))
        {
            if (m_provider is IResearchProjectViewController screen)
                screen.OpenProjectPopup(Context);
            // Before the trees it lies on the card that leads to its own.
            else if (SectionID.Research_LandingPage.IsCurrent)
                ResearchDirector.RequestSectionChangeToProject(Context.Id);
            return;
        }

        if (Context.GetActionJob(ActionType.Upgrade) is not Job job)
            return;

        var (category, id) = (Context.GetCategoryHash(ActionType.Upgrade), Context.Id);
        if (SemaphoreManager.RaiseSemaphore(category, id))
            Hub.JobsManager.CompleteJob(job.Uuid, new CallbackContainer<string>(_ => Release(), _ => Release(), CallbackErrorHandling.HandleError));

        void Release() => SemaphoreManager.ClearSemaphore(category, id);
    }

    void OnGameEvent(HashedGameEvent gameEvent, object? data) => EvaluateState();
    void HandleRequirementReactiveEvent(int dirtyFlags) => EvaluateState();
}
