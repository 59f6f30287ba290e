namespace Vantro.Orvex.GameSettings;

/// <summary>A row that leads to another section.</summary>
public class SectionSwitchOptionContext : OptionContext
{
    public override OptionType Type => OptionType.SectionSwitch;
    public SectionID SectionId { get; set; }
}

/// <summary>The server that the player is on, and the way to another one.</summary>
public class UniverseSelectionItemOptionContext : OptionContext
{
    public override OptionType Type => OptionType.UniverseSelection;
    public SectionID SectionId => SectionID.ServerTransfer;
    public required LocaleTextContext RegionContext { get; set; }
    public required LocaleTextContext NameContext { get; set; }
}
