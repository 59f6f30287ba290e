using Vantro.Client.Core;
using Vantro.OrvexServer.Events;

namespace Vantro.Orvex.Missions;

[NotBuilt]
public static class DialogueSystem
{
    public static HubEvent OnDialogAboutToShow;

    public static bool IsDialogueActive() => false;
}
