using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Treasury.TreasuryUI;

/// <summary>How full the treasury is, what lies in it, and where its key comes from.</summary>
public class TreasuryViewController : ViewController<TreasurySectionContext>
{
    static readonly int TreasuryState = NameHash.Of("TreasuryState");

    [Stored] GenericButtonWidget _infoButton;
    [Stored] TreasuryLocalSettings _localSettings;
    [Stored] Animator _animator;
    [Stored] SmartScroller _rewardsSmartScroller;
    [Stored] GenericButtonWidget _claimButtonWidget;
    [Stored] NotificationPipWidget _pip;
    [Stored] GenericButtonWidget _brokenDesealingRodButtonWidget;
    [Stored] SimpleTimerWidget _timerWidget;
    [Stored] SimpleProgressBarWidget _progressBarWidget;
    [Stored] TextLocalizer _eventStateLabel;
    [Stored] TextLocalizer _timerLabel;

    /// <summary>Where the key is sold.</summary>
    [Stored] VisibilityController _visibilityController;
    [Stored] ResourceWidget _resourcesWidget;
    [Stored] GenericButtonWidget _closeButton;
    [Stored] AssetPictureComposer _characterImage;
    [Stored] TextLocalizer _commentLabel;

    static TreasuryManager Treasury => TreasuryManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        Hear(ref TreasuryManager.TreasuryStateChangedEvent, UpdateTreasuryState);
        Hear(ref TournamentStaticEvents.OnScoreChangedEvent, OnScoreChanged);
        Hear(ref ShopEvents.PurchaseCompletedEvent, OnPurchaseCompleted);
        Hear(ref Sections.OnLeaveSection, OnLeaveSection);
    }

    protected override void AboutToShow()
    {
        OnClick(_infoButton, OnInfoClicked);
        OnClick(_claimButtonWidget, OnClaimClicked);
        OnClick(_brokenDesealingRodButtonWidget, OnKeyClicked);
        OnClick(_closeButton, CloseKey);
        if (CanvasContext != null)
            CanvasContext.HyperlinkedInfoPopupContext.LinkClickedEvent += OrvexApp.Follow;
        _characterImage.Setup([new BackgroundAssetViewerConfig(-1), new ActorAssetViewerConfig(_localSettings.CharacterArtID)], null);
        UpdateTreasuryState();
    }

    protected override void AboutToHide()
    {
        _characterImage.ReleaseAsset();
        if (CanvasContext != null)
            CanvasContext.HyperlinkedInfoPopupContext.LinkClickedEvent -= OrvexApp.Follow;
        _timerWidget.Drop();
        _progressBarWidget.Drop();
        _resourcesWidget.Drop();
        _rewardsSmartScroller.ClearContents();
    }

    protected override void OnUpdate()
    {
        if (CanvasContext?.TimerDataContext is not { } timer)
            return;
        if (timer.Tick(0))
            timer.DirtyFlagsObservable.TriggerReactiveEvent();
        if (timer.TimerState == TimerStates.Complete)
            UpdateTreasuryState();
    }

    void UpdateTreasuryState()
    {
        if (CanvasContext == null)
        {
            Debug.LogErrorFormat("{0}::AboutToShow() - CanvasContext is null.", nameof(TreasuryViewController));
            return;
        }

        CanvasContext.UpdateTreasuryData();
        var (state, key) = (CanvasContext.TreasuryState, Treasury.BrokenDesealingRodsBundle);
        _animator.SetIntegerSafe(TreasuryState, (int)state);
        _eventStateLabel.SetContext(TreasuryLocalSettings.GetStateContext(state));
        _commentLabel.SetContext(TreasuryLocalSettings.GetCommentContext(state));

        _timerWidget.Present(this, CanvasContext.TimerDataContext);
        _progressBarWidget.Present(this, CanvasContext.ProgressData);
        _resourcesWidget.Present(this, key?.Tokens?.Owned ?? PlayerResourcesManager.Instance.GetMainHardCurrency());
        if (state is TreasuryEventState.PlayerRequiresKey or TreasuryEventState.FillingTreasuryInProgress)
            _timerLabel.SetContext(state == TreasuryEventState.PlayerRequiresKey ? _localSettings.RequiresKeyStateTimerContext : _localSettings.EventEndTimerContext);
        _rewardsSmartScroller.Refill(this, CanvasContext.Rewards?.ToList() ?? []);

        _claimButtonWidget.OverrideTextContext(_localSettings.ClaimButtonTextContext);
        _claimButtonWidget.OverrideInteractable(state is TreasuryEventState.PlayerRequiresKey or TreasuryEventState.ReadyToClaim);
        _claimButtonWidget.SetOffReason(_localSettings.TitleContextTreasuryNotFull, _localSettings.DescriptionContextTreasuryNotFull);

        if (key?.Tokens is { } price)
            _brokenDesealingRodButtonWidget.OverrideResourceContext(price.Cost);
        _brokenDesealingRodButtonWidget.OverrideInteractable(state == TreasuryEventState.PlayerRequiresKey && CanvasContext.CanPlayerAffordBdrBundleCost());

        _pip.ControlledByPipManager = false;
        _pip.IconType = PipNotificationIconType.ExclamationMark;
        _pip.Count = state == TreasuryEventState.ReadyToClaim || state == TreasuryEventState.PlayerRequiresKey && CanvasContext.CanPlayerAffordBdrBundleCost() ? 1 : 0;
        _pip.RefreshAppearance();

        if (state != TreasuryEventState.PlayerRequiresKey)
            CloseKey();
        if (!Treasury.UnlockReveal || state != TreasuryEventState.ReadyToClaim)
            return;
        Treasury.SetUnlockRevealFlag(false);
        CanvasContext.ClaimRewardBundle();
    }

    void OnScoreChanged(IList<ITournament> tournaments)
    {
        if (tournaments.Any(static tournament => tournament.Category == EventCategories.TreasuryProgress))
            UpdateTreasuryState();
    }

    void OnInfoClicked()
    {
        CanvasContext.HyperlinkedInfoPopupContext.SetupTitle(_localSettings.TitleContextNoEventsRunning, _localSettings.DescriptionContextNoEventsRunning);
        Popups.ShowInfoBoxWithHyperlinks(CanvasContext.HyperlinkedInfoPopupContext);
    }

    void OnClaimClicked()
    {
        if (CanvasContext.TreasuryState == TreasuryEventState.ReadyToClaim)
            CanvasContext.ClaimRewardBundle();
        else if (CanvasContext.TreasuryState == TreasuryEventState.PlayerRequiresKey)
            _visibilityController.Show();
    }

    void OnKeyClicked()
    {
        if (Treasury.BrokenDesealingRodsBundle is { } key && Hub.ShopSceneManager.TryPurchaseChest(key, 1))
            Treasury.SetUnlockRevealFlag(true);
    }

    void CloseKey() => _visibilityController.Hide();

    void OnPurchaseCompleted(Bundle bundle)
    {
        if (bundle.Category == ShopCategory.TreasuryDesealing.Key)
            CanvasContext.UpdateTreasuryData();
    }

    static CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._02_Deactivate && status.CurrentSection == SectionID.Treasury
            && status.NextSection is not (SectionID.Shop_Showcase or SectionID.Shop_List or SectionID.Shop_Summary or SectionID.RewardScreen))
            Treasury.SetUnlockRevealFlag(false);
        return CheckFeedback.Ignore;
    }
}
