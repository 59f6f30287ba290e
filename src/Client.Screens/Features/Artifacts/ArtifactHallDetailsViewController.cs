/*
 * Shows one artifact and lets the arrows step through the context's list. Binding presents the
 * resources, wires buttons, tabs and the upgrade event, and finds the starting index; AboutToShow
 * then fills the view through UpdateArtifactDetails, as Turn does for each step. UpdateState sets
 * only the lock flags and the resources, and also runs after an upgrade. The index and
 * CanvasContext.Artifact have to move together, because the first leads the arrows and the second
 * decides which upgrades concern the view.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>One artifact, with its story, its levels and what the next one takes. Arrows lead to the others.</summary>
public class ArtifactHallDetailsViewController : ViewController<ArtifactHallDetailsContext>, IDataContextProvider
{
    /// <summary>
    /// Position in _tabOptions of the tab that shows the info, so the order of the options matters.
    /// </summary>
    const int DetailsTabIndex = 1;

    /// <summary>
    /// These names have to match the parameters of the animators.
    /// </summary>
    static readonly int s_isLocked = NameHash.Of("IsLocked");
    static readonly int s_rarity = NameHash.Of("Rarity");
    static readonly int s_unlockTrigger = NameHash.Of("UnlockTrigger");
    static readonly int s_upgradeTrigger = NameHash.Of("UpgradeTrigger");
    static readonly int s_cancelAnimationTrigger = NameHash.Of("CancelAnimationTrigger");

    /// <summary>What the artifact stands before.</summary>
    [Stored] ImageSelector _imageSelector;
    [Stored] ArtifactHallLocaleSettings _localeSettings;
    [Stored] Animator _animator;
    [Stored] GenericHudResourcesWidget _hudResources;
    [Stored] TabBar _tabBar;
    [Stored] GenericButtonContext[] _tabOptions = [];
    [Stored] VisibilityController _infoVisibilityController;
    [Stored] ArtifactInfoWidget _artifactInfoWidget;
    [Stored(Optional = true)] ImageSelector? _artifactImageSelector;
    [Stored] SemaphoreButtonListener _leftArrowButton;
    [Stored] SemaphoreButtonListener _rightArrowButton;
    [Stored] TextLocalizer _lockedBannerText;
    [Stored] Animator _artifactAnimator;

    /// <summary>
    /// Place of the shown artifact in the list, or -1 when it isn't there.
    /// </summary>
    int _currentIndex = -1;
    GenericHudResourcesData? _hudResourcesData;

    protected override void OnDidBindCanvasContext()
    {
        // Made once and kept for later bindings. UpdateState relies on it being there before an
        // artifact is shown.
        _hudResourcesData ??= GenericHudResourcesData.WithHardCurrency(new List<ResourceData>());
        _hudResources.Present(this, _hudResourcesData);
        OnClick(_leftArrowButton.Button, OnLeftArrowButtonClicked);
        OnClick(_rightArrowButton.Button, OnRightArrowButtonClicked);
        GameEvents.ARTIFACTHALL_UPGRADE_ARTIFACT.Subscribe(OnArtifactUnlockUpgrade);
        _tabBar.ClearAndGenerateContents(this, _tabOptions);
        // Heard before the first tab is selected, so that OnTabSelected can react to that choice
        // and hide the info.
        Hear(ref _tabBar.SelectedElementChangedEvent, OnTabSelected);
        _tabBar.SelectElement(0);

        _currentIndex = CanvasContext.Artifact is { } shown ? CanvasContext.ArtifactList.ToList().IndexOf(shown) : -1;
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        if (_artifactImageSelector != null)
            _artifactImageSelector.ClearIdentifierParams();
        _artifactInfoWidget.Drop();
        _hudResources.Drop();
        // Subscribed directly on the event, so it is undone by hand; otherwise a released view
        // would go on hearing upgrades.
        GameEvents.ARTIFACTHALL_UPGRADE_ARTIFACT.Unsubscribe(OnArtifactUnlockUpgrade);
        _tabBar.ClearContents();
    }

    protected override void AboutToShow() => UpdateArtifactDetails(CanvasContext?.Artifact);

    void OnTabSelected(int index, object? tab)
    {
        if (index == DetailsTabIndex)
            _infoVisibilityController.Show(true);
        else
            _infoVisibilityController.Hide(true);
    }

    void UpdateArtifactDetails(Artifact? artifact)
    {
        if (artifact == null)
            return;

        // Kept in the context so that OnArtifactUnlockUpgrade compares with the artifact now on
        // screen.
        CanvasContext.Artifact = artifact;
        if (_artifactImageSelector != null && artifact.IdRefs is { } ids)
            _artifactImageSelector.SetIdentifierParams(ids.ArtId);
        _artifactInfoWidget.Present(this, artifact);
        foreach (var arrow in new[] { _leftArrowButton, _rightArrowButton })
        {
            if (arrow != null)
                arrow.SetSemaphoreIdentifiers(0, artifact.Id);
        }

        // For a locked artifact CanUpgrade means that it can be unlocked now. The text is left as
        // it was for an unlocked one.
        if (artifact.IsLocked)
            _lockedBannerText.SetContext(artifact.CanUpgrade ? _localeSettings.UnlockableMessageContext : _localeSettings.LockedMessageContext);
        _artifactAnimator.SetIntegerSafe(s_rarity, (int)artifact.Rarity);
        // The suffix and the art id are both set before RefreshAppearance, so that the image is
        // refreshed with the two together.
        _imageSelector.MaterialIdentifierSuffix = artifact.IsLocked ? "_locked" : "";
        if (artifact.IdRefs is { } art)
            _imageSelector.SetIdentifierParams(art.ArtId);
        else
            _imageSelector.ClearIdentifierParams();
        _imageSelector.RefreshAppearance();

        UpdateState(artifact);
    }

    void UpdateState(Artifact artifact)
    {
        _animator.SetBoolSafe(s_isLocked, artifact.IsLocked);
        _artifactAnimator.SetBoolSafe(s_isLocked, artifact.IsLocked);
        // Without a need for dust the list is empty, and only the hard currency is passed on.
        var dust = artifact.DoesNextLevelRequireDust ? ArtifactHallManager.Instance.ArtifactDustResourceData : null;
        _hudResourcesData!.UpdateData(dust is null ? new List<ResourceData>() : [dust], PlayerResourcesManager.Instance.GetMainHardCurrency());
        _hudResourcesData.TriggerUpdatedStateEvent();
    }

    void OnLeftArrowButtonClicked() => Turn(-1);
    void OnRightArrowButtonClicked() => Turn(1);

    void Turn(int step)
    {
        var count = CanvasContext.ArtifactList.Count;
        // Leaves early because the remainder below would divide by zero. Adding count there keeps
        // the index from going negative: of five, left from 0 gives -1, then 4, and right from 4
        // gives 0.
        if (count == 0)
            return;

        _artifactAnimator.SetTriggerSafe(s_cancelAnimationTrigger);

        // The first artifact follows one that isn't among them.
        _currentIndex = ((_currentIndex + step) % count + count) % count;
        UpdateArtifactDetails(CanvasContext.ArtifactList[_currentIndex]);
    }

    void OnArtifactUnlockUpgrade(HashedGameEvent gameEvent, object? data)
    {
        // The event comes for any artifact, but only the shown one concerns this view.
        if (data is not Artifact artifact || artifact != CanvasContext?.Artifact)
            return;

        UpdateState(artifact);
        _artifactInfoWidget.Present(this, artifact);
        // A trigger stays set until a transition uses it, so one left over from Turn could cut off
        // the animation that starts now.
        _artifactAnimator.ResetTriggerSafe(s_cancelAnimationTrigger);
        // The level has already risen, so 1 means just unlocked. Then the whole view is filled
        // again, because the image also depends on the lock; a higher level needs only the state
        // and the info.
        if (artifact.CurrentLevel == 1)
        {
            _artifactAnimator.SetTriggerSafe(s_unlockTrigger);
            UpdateArtifactDetails(artifact);
        }
        else
            _artifactAnimator.SetTriggerSafe(s_upgradeTrigger);
    }
}
