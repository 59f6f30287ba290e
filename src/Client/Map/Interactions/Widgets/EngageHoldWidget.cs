using Vantro.Client.UI;

namespace Vantro.Orvex.Navigation;

/// <inheritdoc cref="SetCourseHoldWidget"/>
public class EngageHoldWidget : Widget<NavigationInteractionUIContext>;
