using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Promotions;

/// <summary>An offer at the edge of the HUD, by the name of its shelf, or an event by its own name. A press leads there, or takes what waits.</summary>
public class PromotionElementWidget : Widget<PromotionElement>
{
    static readonly int State = NameHash.Of("State");

    [Stored] Button _button = null!;
    [Stored] TimerWidget _timerWidget = null!;
    [Stored] TextLocalizer _shelf = null!;
    [Stored] Animator _animator = null!;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _button.Clicked.Add(Open);
    }

    protected override void OnDisabled()
    {
        _button.Clicked.Remove(Open);
        base.OnDisabled();
    }

    protected override void OnAboutToReleaseContext() => _timerWidget.ReleaseDataContext();

    protected override void SetWidgetData()
    {
        _animator.SetIntegerSafe(State, (int)m_context.State);
        if (m_context.TargetBundle is { } offer)
            _shelf.SetContext(new LocaleTextContext(BundleDataLocaleSettings.SharedSettings.CategoryName) { IdentifierParameters = [offer.Category] });
        else if (m_context.TournamentEvent is { } tournament)
            _shelf.SetContext(new LocaleTextContext(TournamentLocaleSettings.SharedSettings.EventNameLocale) { IdentifierParameters = [tournament.ConfigId] });
        else
            _shelf.SetContext(NameOf(m_context.TournamentSource));
        if (m_context.Timer is not { } timer)
            return;
        _timerWidget.BindDataContext(DataProvider, timer);
        _timerWidget.RefreshAppearance();
    }

    protected override void ClearWidgetData() => _animator.SetIntegerSafe(State, (int)PromotionState.Hidden);

    static LocaleTextContext NameOf(TournamentSource source) => source switch
    {
        TournamentSource.Alliance => TournamentLocaleSettings.SharedSettings.HudAllianceEventsLocale,
        TournamentSource.Server => TournamentLocaleSettings.SharedSettings.HudServerEventsLocale,
        _ => TournamentLocaleSettings.SharedSettings.HudMixedEventLocale
    };

    void Open()
    {
        if (m_context == null || Hub.SectionManager.IsSectionChangeInProgress)
            return;
        if (m_context.TargetBundle != null)
            Hub.SectionManager.TriggerSectionChange(m_context.Section, m_context.ShopConfig);
        else if (m_context is { HasEventReward: true, TournamentEvent: { } tournament })
            TournamentManager.Instance.ClaimRewardsWithPopup(tournament);
        else
            Hub.SectionManager.TriggerSectionChange(m_context.Section, null);
    }
}
