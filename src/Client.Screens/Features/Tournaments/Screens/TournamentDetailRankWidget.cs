using System;

namespace Vantro.Orvex.Tournaments;

/// <summary>Somebody on the list of a race: the place, the points, and what it would bring now. A click opens their page.</summary>
public class TournamentDetailRankWidget : TournamentRewardListWidget<TournamentDetailRankWidgetContext>
{
    /// <summary>All places look the same from this one on.</summary>
    const int OrdinaryPlace = 4;

    static readonly int State = NameHash.Of("State");
    static readonly int IsSelf = NameHash.Of("IsSelf");
    static readonly int IsFinal = NameHash.Of("IsFinal");

    [Stored] TextLocalizer _rank;
    [Stored] UserProfileWidget _player;
    [Stored] TextLocalizer _score;
    [Stored] Animator _animator;

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _player.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        var row = m_context.Rank;
        ShowRewards(m_context.Tier);
        _player.Present(this, row.UserProfile);
        _rank.SetContext(row.Position > 0 ? new LocaleTextContext("shared_single_value", "shared_common", [row.Position]) : TournamentLocaleSettings.SharedSettings.EventEmptyValuecLocale);
        _score.SetTextParameters((long)row.ScoreDouble);
        _animator.SetIntegerSafe(State, row.Position > 0 ? Math.Min(row.Position, OrdinaryPlace) : OrdinaryPlace);
        _animator.SetBoolSafe(IsSelf, m_context.IsSelf);
        _animator.SetBoolSafe(IsFinal, m_context.IsFinal);
    }
}
