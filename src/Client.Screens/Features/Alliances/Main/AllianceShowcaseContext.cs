namespace Vantro.Orvex.Alliances;

/// <summary>What a card of the alliance's screen shows.</summary>
public class AllianceShowcaseContext
{
    /// <summary>Numbered as the card's panels.</summary>
    public enum ShowcasePanel
    {
        Armada, Event, LevelUp
    }

    public ShowcasePanel PanelIndex { get; set; }

    /// <summary>Null for a panel that needs nothing.</summary>
    public AllianceShowcasePanelContext? PanelContext { get; set; }
}

public record AllianceShowcasePanelContext;

/// <summary>How far an alliance is on its way to the next level.</summary>
public record AllianceShowcaseLevelUpContext : AllianceShowcasePanelContext
{
    public int Emblem { get; set; }

    /// <summary>Null for the alliances of others.</summary>
    public IProgressData? Progression { get; set; }
    public int CurrentLevel { get; set; }

    /// <summary>The current one when there is none above it.</summary>
    public int NextLevel { get; set; }
}
