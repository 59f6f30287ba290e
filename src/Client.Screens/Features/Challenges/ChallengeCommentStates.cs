using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Orvex.Challenges;

/// <summary>All that the host of the ladders has to say.</summary>
public class ChallengeCommentStates : SettingsAsset
{
    [Stored] List<ChallengeCommentState> _states = [];

    public List<ChallengeCommentState> States => _states;
}
