namespace Vantro.Orvex.PlayerProfile;

/// <summary>What can be done about somebody in a list.</summary>
public enum PlayerContextPopupButton
{
    Profile, Mute, Chat, Copy, MakeLeader, Promote, Demote, Kick, None
}

/// <summary>Whom a popup is about, and which buttons it shows. A list keeps one and fills it anew for each player.</summary>
public class PlayerContextPopupData
{
    public string UserID = "";
    public string UserName = "";

    /// <summary>The player's rank in the alliance.</summary>
    public long UserRankId;
    public string AllianceName = "";
    public PlayerContextPopupButton[] Buttons = [];
}
