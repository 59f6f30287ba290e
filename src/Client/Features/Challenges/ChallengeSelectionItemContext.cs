#nullable disable
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Challenges;

[NotBuilt]
public class ChallengeSelectionItemContext
{
    public ChallengeLadderSpec LadderSpec => null;
}
