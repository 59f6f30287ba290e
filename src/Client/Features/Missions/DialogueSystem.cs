using Vantro.Client.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Missions;

[NotBuilt]
public static class DialogueSystem
{
    public static HubEvent OnDialogAboutToShow;

    public static bool IsDialogueActive() => false;

    [NotBuilt] public static void BeginDialogue(DialogueData dialogueData, DialogueType dialogueType) { }
    [NotBuilt] public static bool IsDialogueValid(DialogueData dialogueData) => false;
    [NotBuilt] public static void TriggerSkip() { }
    [NotBuilt] public static void Stop() { }
    [NotBuilt] public static int GetDiscreteTextsCount(DialogueData dialogueData) => 0;
}
