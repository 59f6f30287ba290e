using Vantro.Client.Core;

namespace Vantro.Orvex.Challenges;

[NotBuilt]
public class ChallengeManager
{
    public static ChallengeManager Instance { get; } = new();

    public void GoToRelevantChallengeSection()
    {
    }
}
