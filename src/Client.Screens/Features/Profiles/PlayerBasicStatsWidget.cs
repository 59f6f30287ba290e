namespace Vantro.Orvex.PlayerProfile;

/// <summary>How mighty a player is.</summary>
public class PlayerBasicStatsWidget : Widget<UserProfile>
{
    [Stored] TextLocalizer _militaryMightValue;

    protected override void OnDidBindContext() => Hear(ref m_context.OnUpdatedEvent, OnUpdated);

    protected override void SetWidgetData() => _militaryMightValue.SetTextParameters(m_context.MilitaryMight);

    void OnUpdated(UserProfile profile) => RefreshAppearance();
}
