using System.Collections.Generic;

namespace Vantro.Orvex.Challenges;

/// <summary>All that the host of the ladders has to say.</summary>
public class ChallengeCommentStates : SettingsAsset
{
    [Stored] List<ChallengeCommentState> _states = [];

    public List<ChallengeCommentState> States => _states;
}
