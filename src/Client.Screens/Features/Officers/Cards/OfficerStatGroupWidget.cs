namespace Vantro.Orvex.Officers;

/// <summary>Figures of an officer, beside what the next level or the next rank would make of them.</summary>
public class OfficerStatGroupWidget : StatGroupWidget
{
    /// <summary>The levels that it compares are ranks.</summary>
    [Stored] bool _compareByRank;

    public override void Compare(IStatData? data, int level)
    {
        if (data is Officer)
            base.Compare(data, level);
    }

    protected override IProgressData ComparedStat(IStatData data, StatType type, int level) => data is not Officer officer || level < 0 ? base.ComparedStat(data, type, level)
        : _compareByRank ? officer.GetStat(type, officer.Level, level)
        : officer.GetStat(type, level, officer.CurrentRank);

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if (ComparedContext != null && m_context is Officer officer && (dirtyFlags & (_compareByRank ? Officer.DirtyFlagsConsts.RANK_INDEX : Officer.DirtyFlagsConsts.LEVEL)) != 0)
            Compare(officer, (_compareByRank ? officer.CurrentRank : officer.Level) + 1);
        base.HandleReactiveInt(dirtyFlags);
    }
}
