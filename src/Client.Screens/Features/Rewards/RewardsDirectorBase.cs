namespace Vantro.Orvex.Rewards;

/// <summary>
/// Owns a section of rewards. It takes them from the change that leads there, claims them when they are to be claimed at once, and keeps
/// the player until they are.
/// </summary>
public abstract class RewardsDirectorBase<T> : SectionDirectorLoadAndShow where T : GenericRewardContext
{
    T? _rewardsContext;
    bool _isClaimTriggered;

    protected override object? InitializeLocalContext(SectionStorage storage) => _rewardsContext;

    protected override void ReleaseLocalContext()
    {
        _rewardsContext = null;
        base.ReleaseLocalContext();
    }

    /// <summary>Lets nobody in without rewards.</summary>
    protected override bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitCheckIfPreviousOkToLeave(status, storage, ref answer);
        var found = (storage.LastTriggerArgs ?? storage.GetState(MySectionId)) as T;
        if (found != null)
            (_rewardsContext, _isClaimTriggered) = (found, false);
        answer = found != null ? CheckFeedback.Ok : CheckFeedback.NotOk;
        return found != null;
    }

    protected override bool OnSectionExitCheckIfCurrentOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitCheckIfCurrentOkToLeave(status, storage, ref answer);
        if (_rewardsContext != null && _context != null)
        {
            if (_rewardsContext.IsClaimable)
            {
                answer = CheckFeedback.NotOk;
                return false;
            }

            _rewardsContext.ResetClaimState();
        }

        answer = CheckFeedback.Ok;
        return true;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_rewardsContext == null || !IsClaimDue)
            return true;

        // Once: an owner that doesn't claim after all must not hold the game.
        _isClaimTriggered = true;
        _rewardsContext.Owner!.TriggerClaim();
        answer = CheckFeedback.Ok;
        return true;
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isReady = base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
        if (!IsClaimDue)
            return isReady;

        answer = CheckFeedback.NotOk;
        return false;
    }

    bool IsClaimDue => !_isClaimTriggered && _rewardsContext != null && _rewardsContext.IsClaimable && _rewardsContext.ClaimBehaviour == ClaimBehaviour.ClaimOnShow;
}
