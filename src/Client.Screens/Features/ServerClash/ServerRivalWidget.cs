namespace Vantro.Orvex.ServerClash;

/// <summary>Says from which server a player comes, and whether that is the other side.</summary>
public class ServerRivalWidget : Widget<UserProfile>
{
    [Stored] TextLocalizer _serverRivalTextLocalizer;
    [Stored] TextLocalizer _serverHomeTextLocalizer;

    readonly LocaleTextContext _serverNumberContext = new("server_number", "server_clash");

    /// <summary>Shows on the map, where there is little room, the number of a player's server, and for rivals only.</summary>
    public static void Mark(TextLocalizer label, UserProfile? player)
    {
        var isMarked = player is { IsPlayer: true, IsLocalPlayer: false, GameworldId: not 0 } && IsRival(player);
        label.SceneObject.SetActive(isMarked);
        if (isMarked)
            label.SetTextParameters(player!.GameworldId);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _serverNumberContext.TextParameters = [m_context.GameworldId];
        var isRival = IsRival(m_context);
        Show(_serverRivalTextLocalizer, m_context.IsPlayer && isRival);
        // Who is a friend matters only beside others.
        Show(_serverHomeTextLocalizer, m_context.IsPlayer && !isRival && TournamentManager.Instance.IsServerClashEventActive());
    }

    protected override void ClearWidgetData()
    {
        Show(_serverRivalTextLocalizer, false);
        Show(_serverHomeTextLocalizer, false);
    }

    /// <summary>Whether one of the two players is a guest here.</summary>
    static bool IsRival(UserProfile player) => LocalPlayer.IsAtHome != UserProfileManager.Instance.IsUserAtHomeServer(player);

    void Show(TextLocalizer label, bool isShown)
    {
        label.SceneObject.SetActive(isShown);
        if (isShown)
        {
            label.ForceLocalizeParams = true;
            label.SetTextParameters(_serverNumberContext);
        }
    }
}
