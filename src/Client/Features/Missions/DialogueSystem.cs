using Vantro.Client.Core;

namespace Vantro.Orvex.Missions;

[NotBuilt]
public static class DialogueSystem
{
    public static bool IsDialogueActive() => false;
}
