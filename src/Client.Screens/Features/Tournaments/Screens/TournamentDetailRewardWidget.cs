using System;

namespace Vantro.Orvex.Tournaments;

/// <summary>What one place of a race pays, or several together.</summary>
public class TournamentDetailRewardWidget : TournamentRewardListWidget<TournamentDetailRewardWidgetContext>
{
    /// <summary>All places look the same from this one on.</summary>
    const int OrdinaryPlace = 4;

    static readonly int State = NameHash.Of("State");
    static readonly LocaleTextContext SingleNumber = new("shared_single_value", "shared_common");

    static readonly LocaleTextContext SideOfClash = new("prize_{0}", "server_clash") { OverrideBaseIdentifier = true };

    [Stored] TextLocalizer _rankText;
    [Stored] Animator _animator;

    protected override void SetWidgetData()
    {
        var tier = m_context.Tier;
        ShowRewards(tier);
        _rankText.SetContext(m_context.IsForWinner ? new LocaleTextContext(SingleNumber) { TextParameters = [1] }
            : tier.Owner is ITournament { ParticipationType: TournamentSource.Server } ? new LocaleTextContext(SideOfClash) { IdentifierParameters = [tier.HighScore] }
            : tier.LowScore == tier.HighScore ? new LocaleTextContext(SingleNumber) { TextParameters = [tier.HighScore] }
            : new LocaleTextContext(TournamentLocaleSettings.SharedSettings.TournamentRangeValueContext) { TextParameters = [tier.LowScore, tier.HighScore] });
        _animator.SetIntegerSafe(State, m_context.IsForWinner ? 1 : (int)Math.Min(tier.LowScore, OrdinaryPlace));
    }
}
