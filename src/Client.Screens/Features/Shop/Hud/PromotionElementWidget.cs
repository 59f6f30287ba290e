/*
 * Draws one PromotionElement through an animator, a name, a picture and a timer. SetWidgetData
 * sends the state, picks the name, and leaves the rest to ShowLook and ShowPicture, which read the
 * bound context. The picture calls ShowPicture again by itself when it changes. For the name, the
 * picture and the press, an offer comes before an event.
 */
namespace Vantro.Orvex.Promotions;

/// <summary>An offer at the edge of the HUD, by the name of its shelf, or an event by its own name. A press leads there, or takes what waits.</summary>
public class PromotionElementWidget : Widget<PromotionElement>
{
    /// <summary>
    /// Sent to the animator as numbers (Normal 0, DRP 1, PLC 2), so a new order here needs the same
    /// change there. The same holds for the two enums below.
    /// </summary>
    enum ClaimSaleStates
    {
        Normal, DRP, PLC
    }

    enum EventStates
    {
        Normal, PLC
    }

    /// <summary>What stands before the name.</summary>
    enum Picture
    {
        Sign, Own, Fetched
    }

    /// <summary>
    /// These names have to match the parameters of the animator.
    /// </summary>
    static readonly int State = NameHash.Of("State");
    static readonly int IsTimerOn = NameHash.Of("IsTimerOn");
    static readonly int ClaimState = NameHash.Of("ClaimState");
    static readonly int EventState = NameHash.Of("EventState");
    static readonly int ShowPip = NameHash.Of("ShowPip");
    static readonly int Icon = NameHash.Of("Icon");

    [Stored] Button _button;
    [Stored] TimerWidget _timerWidget;
    [Stored] TextLocalizer _shelf;
    [Stored] Animator _animator;
    [Stored] ServedPicture _picture;

    protected override void OnCreated()
    {
        // Hooked up once on creation, as doing it on each enabling would pile up handlers. The
        // picture may change while no context is bound, hence the null test.
        _picture.Changed += () =>
        {
            if (m_context != null)
                ShowPicture();
        };
        _picture.Failed += static file => Debug.LogErrorFormat("PromotionElementWidget::OnImageLoadingFailedEventHandler – Image at {0} failed to load.", file);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnClick(_button, Open);
    }

    protected override void OnAboutToReleaseContext() => _timerWidget.ReleaseDataContext();

    protected override void SetWidgetData()
    {
        // The number is that of PromotionState, from Unknown at -1 and Hidden at 0 up to Expired
        // at 4.
        _animator.SetIntegerSafe(State, (int)m_context.State);
        if (m_context.TargetBundle is { } offer)
            _shelf.SetContext(new LocaleTextContext(BundleDataLocaleSettings.SharedSettings.CategoryName) { IdentifierParameters = [offer.Category] });
        else if (m_context.TournamentEvent is { } tournament)
            _shelf.SetContext(new LocaleTextContext(TournamentLocaleSettings.SharedSettings.EventNameLocale) { IdentifierParameters = [tournament.ConfigId] });
        else
            _shelf.SetContext(NameOf(m_context.TournamentSource));
        ShowLook();
        ShowPicture();
        // ShowLook has already set whether the timer is seen; what is left is to bind it, if there
        // is one.
        if (m_context.Timer is not { } timer)
            return;
        _timerWidget.BindDataContext(DataProvider, timer);
        _timerWidget.RefreshAppearance();
    }

    protected override void ClearWidgetData() => _animator.SetIntegerSafe(State, (int)PromotionState.Hidden);

    /// <summary>What is for newcomers, or comes anew each day, looks its own way.</summary>
    void ShowLook()
    {
        var (offer, isDaily) = (m_context.TargetBundle, m_context.TargetBundle?.Category == ShopCategory.Resources_DRP.Key);
        // PLC is tested first, so a daily offer for newcomers gets 2 and not 1.
        _animator.SetIntegerSafe(ClaimState, (int)(offer is { IsPlayerlifecycle: true } ? ClaimSaleStates.PLC : isDaily ? ClaimSaleStates.DRP : ClaimSaleStates.Normal));
        // While there is something to collect, an event for newcomers looks Normal too.
        _animator.SetIntegerSafe(EventState,
            (int)(m_context.State != PromotionState.Collect && m_context.TournamentEvent?.Category == EventCategories.Playerlifecycle ? EventStates.PLC : EventStates.Normal));
        _animator.SetBoolSafe(ShowPip, isDaily);
        // A countdown shows the timer in any case. Otherwise an offer needs time left and must not
        // be daily: a sale in state Ready with five minutes to go shows it, a daily offer in
        // Collect doesn't.
        _animator.SetBoolSafe(IsTimerOn, m_context.State == PromotionState.Countdown || !isDaily && offer?.ExpiryTimerData is { RemainingTime.Ticks: > 0 });
    }

    void ShowPicture()
    {
        // Only null moves on to the event's icon. An offer whose AssetId is empty ends the search,
        // and the sign is shown unless a picture was fetched.
        var own = m_context.TargetBundle?.Metadata?.AssetId
            ?? (m_context.TournamentEvent is EventModel { PromotedIconId: { Length: > 0 } icon } ? TournamentLocaleSettings.SharedSettings.GetEventIcon(icon) : "");
        _picture.Show(m_context.CustomIconImageID, own);
        _animator.SetIntegerSafe(Icon, (int)(_picture.IsFetched ? Picture.Fetched : own != "" ? Picture.Own : Picture.Sign));
    }

    /// <summary>
    /// Solo has no case of its own and gets the mixed name.
    /// </summary>
    static LocaleTextContext NameOf(TournamentSource source) => source switch
    {
        TournamentSource.Alliance => TournamentLocaleSettings.SharedSettings.HudAllianceEventsLocale,
        TournamentSource.Server => TournamentLocaleSettings.SharedSettings.HudServerEventsLocale,
        _ => TournamentLocaleSettings.SharedSettings.HudMixedEventLocale
    };

    /// <summary>
    /// The context is tested inside the action, as it may have been released by the time that
    /// WhenThere runs it.
    /// </summary>
    void Open() => Sections.WhenThere(() =>
    {
        if (m_context == null)
            return;
        // An offer opens its shelf, a waiting reward is claimed on the spot, and an event opens
        // its tab. With none of them the section is entered with null.
        if (m_context.TargetBundle != null)
            m_context.Section.Enter(m_context.ShopConfig);
        else if (m_context is { HasEventReward: true, TournamentEvent: { } tournament })
            TournamentManager.Instance.ClaimRewardsWithPopup(tournament);
        else
            m_context.Section.Enter(m_context.TournamentEvent is { } shown ? TournamentSelectionDirector.TabOf(shown) : null);
    }, this);
}
