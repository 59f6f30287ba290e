namespace Vantro.Orvex.Alliances;

/// <summary>A player who was found and could be invited.</summary>
public class AllianceSendInviteListWidgetContext(UserProfile profile)
{
    public UserProfile Profile { get; } = profile;
    public bool IsSelected { get; set; }
}
