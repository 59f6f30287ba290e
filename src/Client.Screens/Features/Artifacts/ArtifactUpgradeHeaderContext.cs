namespace Vantro.Orvex.ArtifactHall;

/// <summary>What the levels below it take.</summary>
public class ArtifactUpgradeHeaderContext(LocaleTextContext textContext, bool isDustingLevel)
{
    public LocaleTextContext TextContext => textContext;
    public bool IsDustingLevel => isDustingLevel;
}
