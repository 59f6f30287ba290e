namespace Vantro.Orvex.Navigation;

/// <summary>Says below a mooring that it is free.</summary>
public class NavigationMooringWidget : PoiWidget<CelestialObjectIconData>;
