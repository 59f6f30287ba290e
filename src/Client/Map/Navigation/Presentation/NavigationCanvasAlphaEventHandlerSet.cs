using Vantro.Client.Core.Collections;

namespace Vantro.Orvex.Navigation;

/// <summary>The fades under way.</summary>
public class NavigationCanvasAlphaEventHandlerSet : TrackedRuntimeSet<NavigationCanvasAlphaEventHandler>;
