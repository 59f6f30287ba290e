using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Promotions;

/// <summary>What the shop and the events have for the player now, and how full the treasury is, at home and on the map.</summary>
public class PromotionHudViewController : ViewController<PromotionHudViewControllerContext>, IDataContextProvider
{
    [Stored] PromotionElementWidget _salePromotion;
    [Stored] PromotionElementWidget _freeChest;
    [Stored] PromotionElementWidget _eventPromotion;
    [Stored] Button _treasuryButton;

    [Stored] TreasuryHudWidget _treasuryHudWidget;
    [Stored] TimerWidget _treasuryTimerWidget;

    protected override void OnCreated()
    {
        base.OnCreated();
        _treasuryButton.Clicked.Add(static () => SectionID.Treasury.Enter());
    }

    protected override void OnDidBindCanvasContext()
    {
        _salePromotion.Present(this, m_context.SaleBundleElement);
        _freeChest.Present(this, m_context.FreeChestElement);
        _eventPromotion.Present(this, m_context.EventElement);
    }

    /// <summary>Draws after the data was read, also when the screen comes back.</summary>
    protected override void AboutToShow()
    {
        Hear(ref TreasuryManager.TreasuryStateChangedEvent, ShowTreasury);
        ShowTreasury();
        // It comes back below the cross of a panel that the player may just have closed with a double click.
        foreach (var sign in GetComponentsInChildren<Button>(includeInactive: true))
            sign.ChangeMeaning();
    }

    void ShowTreasury()
    {
        var treasury = TreasuryManager.Instance.GetTreasuryData();
        treasury.UpdateTreasuryData();
        var state = treasury.TreasuryEventState;
        var isShown = state is TreasuryEventState.FillingTreasuryInProgress or TreasuryEventState.PlayerRequiresKey or TreasuryEventState.ReadyToClaim
            && Hub.App.Services.GetService<StarbaseService>()?.GetCurrentLevel(ModuleIDConsts.TreasuryModuleId) > 0;
        _treasuryButton.SceneObject.SetActive(isShown);
        if (isShown)
            _treasuryHudWidget.Present(this, treasury);
        if (!isShown || !treasury.TryGetExpiryTimeForCurrentState(out var timer))
            return;
        _treasuryTimerWidget.BindDataContext(this, timer);
        _treasuryTimerWidget.RefreshAppearance();
    }
}
