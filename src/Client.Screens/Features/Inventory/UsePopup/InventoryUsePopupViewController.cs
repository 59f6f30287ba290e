/*
 * Binds whichever parts the context brings (job, missing resource, shield, alliance) and leaves it
 * to the animator to show the layout for the type of use. Binding subscribes to the context and
 * fills the list; showing hooks up the button and the global events and blocks gestures and
 * rotation. Changes then rebuild the list, update the price or the donation progress, or close the
 * popup by way of CloseIfDone. Hiding may drop the context's completion callback, and releasing
 * the context lets go of the job and the widgets.
 */
namespace Vantro.Orvex.Inventories;

/// <summary>
/// The popup in which things are spent. It shows what for: a job, a resource that is missing, the shield of the station. It closes when that is done.
/// </summary>
public class InventoryUsePopupViewController : ViewController<InventoryUsePopupContext>, IDataContextProvider
{
    /// <summary>Stands for gifts to the alliance, beside the kinds of <see cref="ResourceSubtype"/>.</summary>
    const int DonationType = 200;

    static readonly int TypeParameter = NameHash.Of("type");
    static readonly int ShieldActiveParameter = NameHash.Of("ShieldActive");
    static readonly int InventoryParameter = NameHash.Of("inventory");
    static readonly int HasItemsParameter = NameHash.Of("HasItems");
    static readonly int NeedsPriceParameter = NameHash.Of("NeedsPrice");

    [Stored] BaseListContainer _itemList;
    [Stored] Animator _typeAnimator;
    [Stored] JobWidgetReborn _jobWidget;

    /// <summary>Ends the job for its price, and collects what has ended.</summary>
    [Stored] GenericButtonWidget _finishButton;
    [Stored] LocaleTextContext _finishContext = new("use_finish", "inventory");

    /// <summary>What the use button says once the job is done.</summary>
    [Stored] LocaleTextContext _collectContext = new("shared_finish", "shared_common");
    [Stored] TimerWidget _shieldCountdown;
    [Stored] TextLocalizer _resourceBatchTitle;
    [Stored] TextLocalizer _resourceBatchInventoryUseTitle;
    [Stored] ResourceCostWidget _resourceCostWidget;
    [Stored] TextLocalizer _genericTitle;
    [Stored] TextLocalizer _donationAllianceLevel;
    [Stored] SimpleProgressBarWidget _donationProgressBar;

    /// <summary>How far the alliance is on its way to the next level.</summary>
    LerpableProgressData? _donationProgressData;
    bool _wasTouchBlocked;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextChanged);
        if (m_context.ActionableJob is { } job)
        {
            _jobWidget.BindDataContext(null, job);
            _jobWidget.RefreshAppearance();
            _finishButton.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)GameEvents.UI_JOB_BUTTON_SPEEDUP, job.Id);
            // Subscribed on the job itself, so OnAboutToReleaseCanvasContext has to unsubscribe
            // it. The direct call below shows the first price without waiting for a change.
            job.DirtyFlagsObservable.Subscribe(ShowPrice, Job.DirtyFlagsConsts.SPEEDUP_COST | Job.DirtyFlagsConsts.STATUS);
            ShowPrice(0);
        }

        // The same resource name goes into two titles, one of them for use from the inventory.
        if (m_context is { ResourceSubtype: ResourceSubtype.ResourceBatch, Cost: { } cost })
        {
            var name = LocaleUtilities.Localize(new LocaleTextContext(InventoryItemLocaleSettings.SharedSettings.ResourceNameLocale) { IdentifierParameters = [cost.Spec.IdRefs.LocaId] }, false, false);
            _resourceBatchTitle.SetTextParameters(name);
            _resourceBatchInventoryUseTitle.SetTextParameters(name);
            _resourceCostWidget.BindDataContext(null, cost);
            _resourceCostWidget.RefreshAppearance();
        }

        if (m_context.ShieldData is { } shield)
        {
            _shieldCountdown.BindDataContext(null, shield.TimerData);
            _shieldCountdown.RefreshAppearance();
        }

        if (m_context.AllianceProfile is { ContributionProgressData: { } progress } alliance)
        {
            // The popup keeps this object so that OnAllianceContributed can put new values into it
            // while the bar stays bound.
            _donationProgressData = new LerpableProgressData(progress);
            _donationProgressData.DirtyFlagsObservable.EnableImmediateMode = true;
            _donationProgressBar.BindDataContext(this, _donationProgressData);
            _donationProgressBar.RefreshAppearance();
            _donationAllianceLevel.SetTextParameters(alliance.Level);
            // Heard just in this branch, which is why the handler may take the profile and the
            // progress data as present.
            Hear(ref AllianceEvents.AllianceContributedEvent, OnAllianceContributed);
        }

        if (m_context.TitleTextContext is { } title)
            _genericTitle.SetContext(title);
        UpdateTypeAnimator();
        _itemList.ClearAndGenerateContents(this, m_context.UsableItems);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        // Must happen while the context is still there, since the job is reached through it.
        m_context.ActionableJob?.DirtyFlagsObservable.Unsubscribe(ShowPrice);
        _jobWidget.ReleaseDataContext();
        _resourceCostWidget.ReleaseDataContext();
        _shieldCountdown.ReleaseDataContext();
        _donationProgressBar.ReleaseDataContext();
    }

    protected override void AboutToShow()
    {
        OnClick(_finishButton, FinishClicked);
        Hear(ref StarbaseEvents.StarbaseShieldDisabledEvent, OnShieldDisabled);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        // Remembered so that hiding puts back the earlier state: if gestures were blocked before
        // the popup came, they stay blocked after it.
        _wasTouchBlocked = Gestures.IsBlocked;
        Gestures.IsBlocked = true;
        ScreenManager.SetBlockAutoRotate(true);
    }

    /// <summary>With enough packages unpacked the popup closes by itself, a moment before what waits for that hears of it. Whoever closes it earlier has given that up.</summary>
    protected override void AboutToHide()
    {
        m_context?.UnsubscribeJobEvent();
        // The callback survives just for a resource batch whose CanAutoClose is true. Another
        // subtype loses it, and so does a batch with CanAutoClose false; a null context matches
        // neither pattern.
        if (m_context is { ResourceSubtype: not ResourceSubtype.ResourceBatch } or { CanAutoClose: false })
            m_context.ClearOnJobCompletedCallback();
        Gestures.IsBlocked = _wasTouchBlocked;
        ScreenManager.SetBlockAutoRotate(false);
    }

    void UpdateTypeAnimator()
    {
        // A donation overrides the subtype: the animator gets 200 whatever ResourceSubtype says.
        _typeAnimator.SetInteger(TypeParameter, m_context.IsDonationUse ? DonationType : (int)m_context.ResourceSubtype);
        _typeAnimator.SetBool(ShieldActiveParameter, m_context.ShieldData?.IsShieldActive == true);
        _typeAnimator.SetBool(InventoryParameter, m_context.IsUseFromInventory);
        _typeAnimator.SetBool(HasItemsParameter, m_context.UsableItems.Count > 0);
        // A price is asked for when there is a cost and the popup wasn't opened from the
        // inventory.
        _typeAnimator.SetBool(NeedsPriceParameter, m_context is { Cost: not null, IsUseFromInventory: false });
    }

    void OnContextChanged(int flags)
    {
        // Being done comes before the list flag: with a finished job or no items left the rows
        // aren't rebuilt, even if the flag is set. If CanAutoClose is false the popup then stays
        // open as it is.
        if (m_context.JobState is JobState.Complete or JobState.Collected || m_context.UsableItems.Count == 0)
        {
            CloseIfDone();
        }
        else if ((flags & InventoryUsePopupContext.DirtyFlags.List) != 0)
        {
            _itemList.ClearAndGenerateContents(this, m_context.UsableItems);
            // HasItems and the other parameters are read from the context once, so they are set
            // again along with the new rows.
            UpdateTypeAnimator();
        }
    }

    void CloseIfDone()
    {
        if (m_context.CanAutoClose)
            canvasController.Hide();
    }

    void OnResourcesChanged(PlayerResources resources)
    {
        // For a batch, new resources may mean that enough is there, and CanAutoClose decides. For
        // a donation the popup stays, and the rows are told that their instant cost may differ.
        if (m_context is { ResourceSubtype: ResourceSubtype.ResourceBatch })
            CloseIfDone();
        else if (m_context is { IsDonationUse: true })
            m_context.UsableItems.ForEach(static row => row.InstantCostChanged());
    }

    /// <summary>The player or somebody else has given something: less is missing now.</summary>
    void OnAllianceContributed(AllianceProfile alliance)
    {
        // The event can concern another alliance, so the ids are compared; without progress data
        // there is nothing to show.
        if (alliance.Id != m_context.AllianceProfile!.Id || alliance.ContributionProgressData is not { } progress)
            return;
        // The values before this gift are stored as the previous ones, and the bar has both ends
        // of the change.
        _donationProgressData!.SetValuesAndStorePrevious((float)progress.CurrentValue, (float)progress.MinValue, (float)progress.MaxValue);
        _donationAllianceLevel.SetTextParameters(alliance.Level);
        // Each row's limit depends on the points its item gives, so it is worked out again from
        // the alliance's new state.
        m_context.UsableItems.ForEach(row => row.MaxItemsToUse = InventoryManager.GetGiftsToNextLevel(alliance, row.AlliancePointsGained));
    }

    /// <summary>
    /// Sets the parameter straight to false instead of reading ShieldData again.
    /// </summary>
    void OnShieldDisabled() => _typeAnimator.SetBool(ShieldActiveParameter, false);

    void ShowPrice(int flags)
    {
        // Needs a job: it is called just from the binding of one and from that job's flags. The
        // flags themselves aren't read.
        var price = m_context.ActionableJob!.GetInstantCost();
        var isFree = ResourcesUtilities.IsNullOrFree(price);
        // A null or free price leaves the label alone on the button, and the resource context is
        // cleared with it so that no earlier cost remains.
        _finishButton.OverrideLayout(isFree ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndCost);
        _finishButton.OverrideResourceContext(isFree ? null : price!.Cost);
        _finishButton.OverrideTextContext(m_context.JobState == JobState.Complete ? _collectContext : _finishContext);
    }

    /// <summary>Pays the price on the button, which the owner checks once more.</summary>
    void FinishClicked()
    {
        // Complete is tested first, so a finished job is collected and not sped up. Otherwise the
        // job must allow a speedup. Without a Target the click does nothing.
        if (m_context is { JobState: JobState.Complete, Target: { } finished })
            m_context.Owner.RequestAction(finished, InventoryForPopup.ActionOf(finished), 0, ActionBehaviour.Collect, null);
        else if (m_context is { ActionableJob: { CanSpeedupJob: true }, Target: { } target })
            m_context.Owner.RequestAction(target, InventoryForPopup.ActionOf(target), 0, ActionBehaviour.Speedup, null);
    }
}
