using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Challenges;

/// <summary>What can be said in one situation.</summary>
[Serializable]
public class ChallengeCommentState
{
    /// <summary>The subset that counts when none is named.</summary>
    public const int SubsetDefaultID = 0;

    [Stored] ChallengeCommentStateType _challengeCommentStateType;
    [Stored] int _subsetId;
    [Stored] List<Comment> _comments = [];

    public enum ChallengeCommentStateType
    {
        ChallengeSuccess, NarrowSuccess, HugeSuccess, ChallengeFail, LadderUnlock, ChallengeAvailable, MilestoneReward, ChallengeInProgress, LadderSelectionIdle, ServerClash, HostileDeployed, Details
    }

    public ChallengeCommentStateType CommentStateType => _challengeCommentStateType;
    public int SubsetId => _subsetId;
    public List<Comment> Comments => _comments;
}

/// <summary>A line, and the motion with which it is said.</summary>
[Serializable]
public class Comment
{
    [Stored] public string textId = "";
    [Stored] public string artId = "";
}
