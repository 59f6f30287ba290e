using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Treasury;

/// <summary>How the treasury stands, at a glance: it pulses when something comes in, and has a badge when it can be opened.</summary>
public class TreasuryHudWidget : Widget<TreasuryData>
{
    static readonly int ReadyToClaim = NameHash.Of("ReadyToClaim");
    static readonly int ShowShineEffect = NameHash.Of("ShowShineEffect");
    static readonly int OnScoreChanged = NameHash.Of("OnScoreChanged");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _stateLabel;
    [Stored] LocaleTextContext _fullTextContext = new("treasury_full", "hud");
    [Stored] LocaleTextContext _claimTextContext = new("treasury_claim", "hud");
    [Stored] NotificationPipWidget _pip;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref TournamentStaticEvents.OnScoreChangedEvent, OnScores);
    }

    protected override void SetWidgetData()
    {
        var state = m_context.TreasuryEventState;
        var needsKey = state == TreasuryEventState.PlayerRequiresKey;
        _animator.SetBoolSafe(ReadyToClaim, needsKey || state == TreasuryEventState.ReadyToClaim);
        _animator.SetBoolSafe(ShowShineEffect, needsKey);
        if (needsKey || state == TreasuryEventState.ReadyToClaim)
            _stateLabel.SetContext(needsKey ? _fullTextContext : _claimTextContext);
        _pip.ControlledByPipManager = false;
        _pip.IconType = PipNotificationIconType.ExclamationMark;
        _pip.Count = state == TreasuryEventState.ReadyToClaim || needsKey && m_context.CanPlayerAffordBdrBundleCost() ? 1 : 0;
        _pip.RefreshAppearance();
    }

    void OnScores(IList<ITournament> tournaments)
    {
        if (tournaments.Any(static tournament => tournament.Category == EventCategories.TreasuryProgress || tournament.Category == EventCategories.TreasuryReward))
            _animator.SetTriggerSafe(OnScoreChanged);
    }
}
