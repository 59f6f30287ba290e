namespace Vantro.Orvex.Alliances;

/// <summary>What waits for the player in his alliance while he is at home or on the map.</summary>
public class HudAllianceAndNewsViewControllerContext;
