/*
 * Shows a list of rewards with optional texts, header and footer, and tells the context's owner to
 * claim when the player collects. Binding fills the list and the labels and fits the window;
 * AboutToShow then sets the animator and waits for the entrance to end, after which OnLoadingEvent
 * shows how far the fetch has come. Collecting is ignored while the fetch status is Loading.
 * Subclasses can replace Rewards to change what is listed and OnCollectClicked to change what a
 * click does. Hiding stores the context for its section and stops watching the fetch.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>Shows what the player gets, and lets it be taken.</summary>
public partial class GenericRewardsScreenViewController : ViewController<GenericRewardContext>, ISmartScrollerPrefabProvider
{
    static readonly int FooterParameterHash = NameHash.Of("HasFooter");

    [Stored] protected BaseListContainer _rewardsList;
    [Stored(Optional = true)] TextLocalizer? _titleLocalizer;
    [Stored(Optional = true)] TextLocalizer? _subtitleLocalizer;
    [Stored(Optional = true)] protected GenericButtonWidget? _collectButton;
    [Stored(Optional = true)] RectTransform? _headerTemplate;
    [Stored(Optional = true)] TextLocalizer? _footerLocalizer;
    [Stored(Optional = true)] protected Animator? _animator;
    [Stored(Optional = true)] RectTransform? _window;
    [Stored(Optional = true)] float _rowHeight;

    /// <summary>
    /// Reused from one binding to the next: filled on binding, counted by FitWindow and emptied on
    /// release.
    /// </summary>
    List<InventoryItem> _filteredRewards = new(InventoryItem.MaxFilterListCapacity);
    BackButtonViewController? _backButtonViewController;
    LoadingAnimatorBlackboard _loadingBlackboard;
    AnimatorParameterInfo _exitButtonOn;
    AnimatorParameterInfo _bottomButtonsOn;
    AnimatorParameterInfo _result;
    AnimatorParameterInfo _officers;
    AnimatorParameterInfo _titleMultiline;
    float _tallest;

    /// <summary>
    /// The context must ask for a header and the screen must have a template for it; otherwise the
    /// list is made without one.
    /// </summary>
    public virtual bool UsesHeaders => CanvasContext != null && CanvasContext.HasHeader && _headerTemplate != null;
    public virtual bool HasMultipleHeaderPrefabs => false;

    protected override void OnCreated()
    {
        _loadingBlackboard = new LoadingAnimatorBlackboard(_animator);
        _exitButtonOn = new AnimatorParameterInfo(_animator, "ExitButtonOn");
        _bottomButtonsOn = new AnimatorParameterInfo(_animator, "BottomButtonsOn");
        _result = new AnimatorParameterInfo(_animator, "Result");
        _officers = new AnimatorParameterInfo(_animator, "Officers");
        _titleMultiline = new AnimatorParameterInfo(_animator, "TitleMultiline");
        _backButtonViewController = GetComponent<BackButtonViewController>();
        // Read here, before FitWindow first changes the height. Read later, the limit would shrink
        // to fit a short list and a longer one could no longer grow. It stays 0 without a window,
        // where FitWindow does nothing.
        _tallest = _window != null ? _window.SizeDelta.Y : 0;
        base.OnCreated();
    }

    public virtual RectTransform? GetPrefabForHeader(int index, object? data) => _headerTemplate;

    /// <summary>The screen's entrance is over; from here on it shows whether the rewards are on their way.</summary>
    public void OnLoadingEvent()
    {
        if (m_context == null)
            return;

        // Without a claim action there is nothing to wait for, so the status is Done at once.
        // Otherwise the fetch status decides, and the screen subscribes only while that is still
        // Loading.
        _loadingBlackboard.Status = m_context.ClaimAction == null ? LoadingAnimatorStatus.Done : m_context.FetchStatus.ToLoadingAnimatorStatus();
        if (m_context.ClaimAction != null && IsLoading)
            m_context.DirtyFlagsObservable.Subscribe(OnFetchStatusChanged, GenericRewardContext.DirtyFlagsConsts.FETCH_STATUS);
    }

    /// <summary>The rewards stand in the order in which they are shown.</summary>
    protected virtual List<InventoryItem> Rewards => m_context.CurrentItemsListSorted;

    protected bool IsLoading => m_context != null && m_context.FetchStatus == DataStatus.Loading;

    protected override void OnDidBindCanvasContext()
    {
        // Works on the virtual Rewards, so a subclass's choice and order carry over. Items whose
        // rule is Hidden are left out.
        InventoryItem.GetItemsExcludingFilter(Rewards, ShowInInventoryRule.Hidden, ref _filteredRewards);
        // The single header stands at index 0 and gets the context as its data.
        if (UsesHeaders)
            _rewardsList.ClearAndGenerateContents(this, _filteredRewards, [new SimpleTuple<int, object>(0, m_context)]);
        else
            _rewardsList.ClearAndGenerateContents(this, _filteredRewards);
        // Has to follow the filtering, because the height is worked out from the number of
        // filtered rewards.
        FitWindow(_rewardsList.Transform as RectTransform);

        if (_collectButton != null)
        {
            _collectButton.SubscribeToOnClick(OnCollectClicked);
            // With category 0 the button's listener keeps the identifiers it has.
            if (m_context.SemaphoreCategory != 0)
                _collectButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(m_context.SemaphoreCategory, m_context.SemaphoreIdentifier);
        }

        Show(_titleLocalizer, m_context.TitleContext);
        Show(_subtitleLocalizer, m_context.DescriptionContext);
        if (m_context.HasFooter)
            Show(_footerLocalizer, m_context.FooterContext);
        BindScrapping();
    }

    /// <summary>Makes it as high as its rewards need, up to the height at which they scroll. The list fills the window but for its edges.</summary>
    void FitWindow(RectTransform? list)
    {
        // A list inset from a window it stretches with has a negative SizeDelta.Y, so subtracting
        // it adds the edges. With rows of 100, edges of 40 in all (SizeDelta.Y is -40) and a limit
        // of 500, three rewards give 300 + 40 = 340, while six give 640 and are held to 500.
        if (_window != null && list != null)
            _window.SizeDelta = _window.SizeDelta with { Y = MathF.Min(_tallest, _filteredRewards.Count * _rowHeight - list.SizeDelta.Y) };
    }

    protected override void OnAboutToReleaseCanvasContext() => _filteredRewards.Clear();

    protected override void AboutToShow()
    {
        GameEvents.UI_Missions_RewardAppear.Post();
        // Holds the loading display at Unknown during the entrance; OnLoadingEvent sets the real
        // status once the screen has been shown.
        _loadingBlackboard.Status = LoadingAnimatorStatus.Unknown;
        if (_animator != null)
        {
            _animator.SetBoolSafe(FooterParameterHash, m_context.HasFooter);
            _animator.SetParameter(_exitButtonOn, m_context.ExitButtonActive);
            _animator.SetParameter(_bottomButtonsOn, m_context.BottomButtonsActive);
            _animator.SetParameter(_titleMultiline, m_context.MultilineTitle);
            // The same screen shows other rewards after those of a team.
            var assignment = m_context.ClaimData as AwayAssignmentInstance;
            // Both values are set for other claim data too, to Unknown and 0, since the animator
            // would otherwise keep those of an earlier team.
            _animator.SetParameter(_result, (int)(assignment?.Outcome ?? AwayAssignmentOutcome.Unknown));
            _animator.SetParameter(_officers, assignment?.OfficerIds.Count ?? 0);
        }

        Hear(ref canvasController.DidShowEvent, OnDidShow);
        if (_backButtonViewController != null)
            Hear(ref _backButtonViewController.OnBackButtonClicked, OnBack);
    }

    protected override void AboutToHide()
    {
        // The screen may hide while the fetch is still Loading, and the context would then go on
        // calling a hidden screen if the subscription stayed.
        if (m_context != null)
        {
            // Going back to the section finds it.
            Sections.Storage.SetState(m_context.RewardSection, m_context);
            m_context.DirtyFlagsObservable.Unsubscribe(OnFetchStatusChanged);
        }
    }

    protected virtual void OnCollectClicked()
    {
        if (m_context == null || IsLoading)
            return;

        // Read before the claim and the hide, as m_context may no longer be there after them.
        var section = m_context.RewardSection;
        // Without an owner nothing is claimed, but the screen still closes.
        m_context.Owner?.TriggerClaim();
        canvasController.Hide();
        // The owner may have led on already.
        if (section.IsCurrent && !Sections.IsSectionChangeInProgress)
            SectionManager.GoBack(force: true);
    }

    void OnDidShow(IVisibilityHandler screen, object? context) => OnLoadingEvent();

    /// <summary>The back key collects.</summary>
    bool OnBack()
    {
        // Follows the button's state, so the key can't collect when the button is missing or can't
        // be pressed.
        if (_collectButton != null && _collectButton.SemaphoreButtonListener.Button.Interactable)
            OnCollectClicked();
        // The result is true even when nothing was collected.
        return true;
    }

    void OnFetchStatusChanged(int flags)
    {
        // The flags are bits that can arrive together, so the one for the fetch status is tested
        // by itself.
        if ((flags & GenericRewardContext.DirtyFlagsConsts.FETCH_STATUS) == 0)
            return;

        _loadingBlackboard.Status = m_context.FetchStatus.ToLoadingAnimatorStatus();
        // Any status other than Loading ends the wait, a failure as much as a success. The display
        // is updated first, so the last status is still shown.
        if (!IsLoading)
            m_context.DirtyFlagsObservable.Unsubscribe(OnFetchStatusChanged);
    }

    static void Show(TextLocalizer? label, LocaleTextContext? text)
    {
        // A missing text leaves the label with what it showed before; it isn't cleared.
        if (label != null && text != null)
            label.SetContext(text);
    }
}
