namespace Vantro.Orvex.Navigation.UI;

/// <summary>A place that a button leads to.</summary>
/// <param name="nameOverride">Null for the name of its system.</param>
public class ViewLocationContext(Location location, LocaleTextContext? nameOverride)
{
    public Location Location { get; set; } = location;
    public LocaleTextContext? NameOverride { get; set; } = nameOverride;
}
