using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Challenges;

[NotBuilt]
public class ChallengeManager
{
    public static ChallengeManager Instance { get; } = new();

    [NotBuilt] public bool HasActiveChallengeLadderSlot => false;
    [NotBuilt] public bool HasActiveChallengeTimer => false;
    [NotBuilt] public TimerDataContext? ActiveChallengeTimer => null;

    public void GoToRelevantChallengeSection()
    {
    }
}
