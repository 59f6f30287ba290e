namespace Vantro.Orvex.Achievements.Widgets;

/// <summary>An achievement: its name, what it takes, how much of that is done, what it pays, and the button for it. Some have to wait for the one above.</summary>
public class AchievementWidget : MissionDailyWidget
{
    static readonly int Locked = NameHash.Of("achievementLockedState");
    static readonly int FollowsAnother = NameHash.Of("showProgressPath");
    static readonly int Reached = NameHash.Of("completed");

    [Stored] TextLocalizer _description;

    /// <summary>Stands in the button's place once the gift was claimed.</summary>
    [Stored] SceneObject _taken;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _description.SetIdentifierParams(m_context.ConfigId);
        _taken.SetActive(m_context.Tiers is [{ HasClaimed: true }, ..]);
        m_context.IsCurrentlyActive = m_context.IsAchievementActive();
        _animator.SetBoolSafe(Locked, !m_context.IsCurrentlyActive && !m_context.IsRewardClaimable);
        _animator.SetBoolSafe(FollowsAnother, m_context is { CategoryShouldRespectPriority: true, IsFirstEventInBucket: false });
        _animator.SetBoolSafe(Reached, m_context.IsCurrentlyActive);
    }
}
