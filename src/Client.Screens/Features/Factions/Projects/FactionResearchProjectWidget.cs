/*
 * Draws one project row: picture, texts, effect and level. OnDidBindContext registers for changes
 * and clicks, and SetWidgetData fills the whole row. Later changes of status, level or job go
 * through ShowProgress alone, which refreshes just the level text and the animator.
 */
namespace Vantro.Orvex.Factions;

/// <summary>A project that a faction sells: what it does, and how many of its levels the player has.</summary>
public class FactionResearchProjectWidget : Widget<FactionResearchProjectContext>
{
    const int StatusFlags = ResearchProject.DirtyFlagsConsts.ResearchStatus | ResearchProject.DirtyFlagsConsts.Level | ResearchProject.DirtyFlagsConsts.JobStatus;

    static readonly int ResearchStateParameter = NameHash.Of("ResearchState");
    static readonly int OnPurchase = NameHash.Of("OnPurchase");
    static readonly int IsMax = NameHash.Of("IsMax");

    [Stored] Animator _animator;
    [Stored] ImageSelector _projectImage;
    [Stored] TextLocalizer _nameText;
    [Stored(Optional = true)] TextLocalizer? _descriptionText;
    [Stored] TextLocalizer _levelText;
    [Stored] BuffUpgradeWidget _buffWidget;
    [Stored] GenericButtonWidget _infoButton;

    /// <summary>
    /// Sent to the animator as plain integers, so the numbers have to agree with the conditions set
    /// up there.
    /// </summary>
    enum ResearchState
    {
        None = 0, Researched = 1, Complete = 4
    }

    ResearchProject Project => m_context.ResearchProject;

    public void SetLevel(float currentLevel, float maxLevel) => _levelText.SetTextParameters(currentLevel, maxLevel);

    public void UpdateResearchState()
    {
        var isComplete = m_context.IsResearchComplete && Project.IsMaxLevel;
        // An unlocked project with 3 levels gives None at level 0, Researched at 1 and 2, and
        // Complete at 3 once the upgrade action also reports its maximum. A locked one gives None
        // at whatever level.
        var state = m_context.IsLocked || Project.CurrentLevel == 0 ? ResearchState.None : isComplete ? ResearchState.Complete : ResearchState.Researched;
        _animator.SetIntegerSafe(ResearchStateParameter, (int)state);
        if (state != ResearchState.None)
            _animator.SetBoolSafe(IsMax, isComplete);
    }

    public void TriggerPurchaseAnimation() => _animator.SetTriggerSafe(OnPurchase);

    protected override void OnDidBindContext()
    {
        // FactionStoreBuffsListContext already resolves references when it builds its contexts, so
        // this serves a project that still arrives without them.
        if (!Project.HasReferences && DataProvider is FactionBuffListViewController list)
            list.ResolveReferences(Project);
        Hear(Project.DirtyFlagsObservable, OnProjectChanged, StatusFlags);
        Hear(ref m_context.OnTriggerPurchaseAnimationEvent, TriggerPurchaseAnimation);
        OnClick(_infoButton, OnInfoClicked);
    }

    /// <summary>
    /// SetWidgetData gave the buff widget a context of its own, so it has to be let go together
    /// with this one.
    /// </summary>
    protected override void OnAboutToReleaseContext() => _buffWidget.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var names = Project.IdRefs;
        _projectImage.SetIdentifierParams(names.ArtId);
        if (!Project.IsSynthetic)
            _nameText.SetIdentifierParams(names.LocaId);
        if (_descriptionText != null)
            _descriptionText.SetIdentifierParams(names.LocaId);
        if (m_context.BuffData is { } buff)
            _buffWidget.Present(DataProvider, new BuffUpgradeData(buff, null, Project.IsMaxLevel));
        ShowProgress();
    }

    void OnProjectChanged(int dirtyFlags) => ShowProgress();

    void ShowProgress()
    {
        SetLevel(Project.CurrentLevel, m_context.MaxLevel);
        UpdateResearchState();
    }

    /// <summary>
    /// The button's position travels with the request and ends up placing the tooltip in
    /// FactionBuffListViewController.
    /// </summary>
    void OnInfoClicked() => m_context.ShowInfoPanel(_infoButton.Transform.Position);
}
