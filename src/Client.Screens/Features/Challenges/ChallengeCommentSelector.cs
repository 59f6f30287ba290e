using System.Linq;
using CommentState = Vantro.Orvex.Challenges.ChallengeCommentState.ChallengeCommentStateType;

namespace Vantro.Orvex.Challenges;

/// <summary>What the host says to how things stand.</summary>
public class ChallengeCommentSelector : Behaviour
{
    [Stored] ChallengeCommentStates _commentStates;
    [Stored] TextLocalizer _dialogueLocalizer;

    /// <summary>The host's animator: each comment has a motion.</summary>
    [Stored] Animator _challengeInteractionAnimator;

    public ChallengeCommentStates CommentStates => _commentStates;
    public CommentState LastState { get; private set; }

    public void SetAnimator(Animator animator) => _challengeInteractionAnimator = animator;

    /// <summary>Whether the host is still busy with the last words.</summary>
    public bool IsAnimationPlaying() =>
        Enumerable.Range(0, _challengeInteractionAnimator.LayerCount).Any(layer => _challengeInteractionAnimator.GetCurrentState(layer).IsTag("Play"));

    public void SetState(CommentState stateType) => SetState(stateType, ChallengeCommentState.SubsetDefaultID);

    /// <param name="subSetIds">The usual words are said when there are none of these.</param>
    public void SetState(CommentState stateType, params int[] subSetIds)
    {
        var states = _commentStates.States;
        var state = states.Find(state => state.CommentStateType == stateType && subSetIds.Contains(state.SubsetId))
            ?? states.Find(state => state.CommentStateType == stateType && state.SubsetId == ChallengeCommentState.SubsetDefaultID);
        if (state is not { Comments: { Count: > 0 } comments })
            return;

        var comment = comments[Chance.Source.Next(comments.Count)];
        LastState = stateType;
        if (comment.textId.Length > 0)
            _dialogueLocalizer.SetContext(new LocaleTextContext(comment.textId, "challenges") { OverrideBaseIdentifier = true });
        if (comment.artId.Length > 0)
            _challengeInteractionAnimator.SetTriggerSafe(NameHash.Of(comment.artId));
    }
}
