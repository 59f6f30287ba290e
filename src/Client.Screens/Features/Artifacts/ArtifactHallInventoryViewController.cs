using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>The hall: all artifacts, each in its light. A tap leads to one of them.</summary>
public class ArtifactHallInventoryViewController : ViewController<ArtifactHallInventoryContext>, ICarouselSelectHandler, IDataContextProvider
{
    static readonly int s_isShowingInfo = NameHash.Of("IsShowingInfo");

    [Stored] Animator _animator;
    [Stored] BaseListContainer _artifactsList;
    [Stored] GenericHudResourcesWidget _hudResources;
    [Stored] SortWidgetReborn _sortWidget;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] GenericButtonWidget _questionMarkButton;

    /// <summary>Whether the artifacts tell their stories instead of what they do.</summary>
    public HubEvent<bool> InfoButtonClickedEvent;

    /// <summary>A tap leads away, so nothing stays selected.</summary>
    public event Action<int, object> SelectedElementChangedEvent { add { } remove { } }

    public bool IsShowingInfo { get; private set; }
    static ArtifactHallManager Artifacts => ArtifactHallManager.Instance;

    public void RequestSelect(int index, bool simulated)
    {
        if (CanvasContext != null && index >= 0 && index < CanvasContext.Artifacts.Count)
            SectionID.ArtifactHall_Details.Enter(new ArtifactHallDetailsContext(CanvasContext[index], CanvasContext.Artifacts));
    }

    public void RequestSelect(Engine.Component element, bool simulated)
    {
    }

    public bool IsIndexSelected(int index) => false;

    public void ElementAction(int index)
    {
    }

    protected override void OnDidBindCanvasContext()
    {
        _hudResources.Present(this, GenericHudResourcesData.WithHardCurrency(Resources()));
        OnClick(_infoButton, OnInfoButtonClicked);
        OnClick(_questionMarkButton, OnQuestionMarkButtonClicked);
        _sortWidget.Present(this, CanvasContext.ArtifactsSortOptions);
        Hear(ref _sortWidget.Dropdown.OnSelectedOptionChangeEvent, OnSortOptionChanged);

        _artifactsList.ClearAndGenerateContents(this, CanvasContext.Artifacts);
        if (IsShowingInfo)
            OnInfoButtonClicked();
        Hear(ref Sections.OnSectionChangeCompleted, OnSectionChangeCompleted);

        // The change may have ended before the screen was there.
        if (!Sections.IsSectionChangeInProgress)
            Welcome(Sections.CurrentSection, Sections.PreviousSection);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _hudResources.Drop();
        _sortWidget.Drop();
        _artifactsList.ClearContents();
    }

    protected override void OnDestroyed()
    {
        InfoButtonClickedEvent = default;
        base.OnDestroyed();
    }

    List<ResourceData> Resources()
    {
        List<ResourceData> shown = [.. CanvasContext.HudResourcesDataList];
        if (Artifacts.ArtifactDustResourceData is { } dust && !shown.Contains(dust) && CanvasContext.Artifacts.Any(static artifact => artifact.DoesNextLevelRequireDust))
            shown.Add(dust);
        return shown;
    }

    void OnSectionChangeCompleted(SectionStatus status) => Welcome(status.CurrentSection, status.PreviousSection);

    /// <summary>Shows the slides. Whoever closes them before their end is in the hall, and sees them again at the next visit.</summary>
    static void Welcome(SectionID section, SectionID previous)
    {
        if (section == SectionID.ArtifactHall_Inventory && previous != SectionID.SlideShowDialog)
            Artifacts.ShowTutorial(false);
    }

    void OnInfoButtonClicked()
    {
        _infoButton.ChangeMeaning();
        IsShowingInfo = !IsShowingInfo;
        InfoButtonClickedEvent.Raise(IsShowingInfo);
        _animator.SetBoolSafe(s_isShowingInfo, IsShowingInfo);
    }

    void OnQuestionMarkButtonClicked() => Artifacts.ShowTutorial(true);

    void OnSortOptionChanged(int newIndex, int prevIndex)
    {
        if (newIndex == prevIndex)
            return;

        CanvasContext.Sort();
        _artifactsList.ClearAndGenerateContents(this, CanvasContext.Artifacts);
        _artifactsList.TrySetNormalisedPosition(0, 0, null);
    }
}
