using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Missions;

namespace Vantro.Orvex.Achievements.Widgets;

/// <summary>An achievement: its name, what it takes, how much of that is done, what it pays, and the button for it.</summary>
public class AchievementWidget : MissionDailyWidget
{
    [Stored] TextLocalizer _description = null!;

    /// <summary>Instead of the button, once it was claimed.</summary>
    [Stored] SceneObject _taken = null!;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _description.SetIdentifierParams(m_context.ConfigId);
        _taken.SetActive(m_context.Tiers is [{ HasClaimed: true }, ..]);
    }
}
