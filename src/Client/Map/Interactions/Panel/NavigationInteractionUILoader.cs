namespace Vantro.Orvex.Navigation;

/// <summary>Opens the panel that lies over the map and answers taps.</summary>
public class NavigationInteractionUILoader : LoadAndShowUI<NavigationInteractionUIContext>
{
    protected override void InitializeContext() => Context = new NavigationInteractionUIContext();
}
