namespace Vantro.Orvex.Alliances;

/// <summary>What waits for the player in the alliance, at home and on the map.</summary>
public class HudAllianceAndNewsViewControllerContext;
