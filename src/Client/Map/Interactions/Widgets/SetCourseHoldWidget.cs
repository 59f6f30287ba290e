using Vantro.Client.UI;

namespace Vantro.Orvex.Navigation;

/// <summary>For templates that only need the panel's context.</summary>
public class SetCourseHoldWidget : Widget<NavigationInteractionUIContext>;
