namespace Vantro.Orvex.Officers;

/// <summary>What an officer is worth now, on the next level and at the next rank.</summary>
public class OfficerStatsWidget : Widget<Officer>
{
    [Stored(Optional = true)] StatGroupWidget? _statsGroupLevel;
    [Stored(Optional = true)] StatGroupWidget? _statsGroupRank;
    [Stored(Optional = true)] StatGroupWidget? _statsGroupStrength;
    [Stored] bool _showStrength = true;

    /// <summary>Off where a change has its own way of being shown.</summary>
    [Stored] bool _showPreviews = true;

    protected override int ReactiveFlags => Officer.DirtyFlagsConsts.RANK_INDEX | Officer.DirtyFlagsConsts.SHARD_COUNT;

    protected override void OnDidBindContext()
    {
        _statsGroupLevel.Present(m_provider, m_context);
        _statsGroupRank.Present(m_provider, m_context);
        if (_showStrength)
            _statsGroupStrength.Present(m_provider, m_context);
        if (!_showPreviews || m_context.State == OfficerState.Locked)
            return;

        if (_statsGroupLevel != null)
            _statsGroupLevel.Compare(m_context, m_context.Level + 1);
        if (_statsGroupRank != null)
            _statsGroupRank.Compare(m_context, m_context.CurrentRank + 1);
    }

    /// <summary>Whoever joins has a next level from then on.</summary>
    protected override void HandleReactiveInt(int dirtyFlags) => OnDidBindContext();

    protected override void OnAboutToReleaseContext()
    {
        _statsGroupLevel.Drop();
        _statsGroupRank.Drop();
        _statsGroupStrength.Drop();
    }
}
