using System.Linq;

namespace Vantro.Orvex.Achievements.Widgets;

/// <summary>An achievement that comes next in its category: what it takes, and what it pays.</summary>
public sealed class NextAchievementWidget : Widget<ITournament>
{
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _description;
    [Stored] BaseListContainer _pays;

    protected override void OnAboutToReleaseContext() => _pays.ClearContents();

    protected override void SetWidgetData()
    {
        _title.SetIdentifierParams(m_context.ConfigId);
        _description.SetIdentifierParams(m_context.ConfigId);
        _pays.ClearAndGenerateContents(null, m_context.GetRewards(RewardTypes.Items)?.Take(1).ToList() ?? []);
    }
}
