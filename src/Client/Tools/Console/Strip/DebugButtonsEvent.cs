using Vantro.Client.Core;
using Vantro.OrvexServer.Events;

namespace Vantro.Client.Tools;

/// <summary>Told when the developer hides or shows the buttons of his tools.</summary>
public static class DebugButtonsEvent
{
    public static HubEvent OnDebugButtonsVisibilityChange;

    public static void TriggerDebugButtonsVisibilityChange() => OnDebugButtonsVisibilityChange.Raise();
}
