/*
 * Sends two kinds of challenge request on the same path: look up the local user's id, post the
 * body, tell the caller of success, then ask for the challenge ladder slots again. A claim also
 * raises a static event between the last two steps. No challenge state is held here, so what the
 * slots say is the only record of progress.
 */
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>Begins the player's next challenge on a ladder, and fetches the pay for milestones. How far the player is stands in the ladder's slot, which is asked for again after each.</summary>
public class ChallengeService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>Null until the static data is there.</summary>
    public ChallengeConfig? ChallengeConfig => Services.GetService<SpecService>()?.GetChallengeConfig();

    /// <summary>
    /// The names in the attributes are the keys that are sent, so a field can be renamed freely but
    /// its name string can't.
    /// </summary>
    [DataContract]
    struct StartChallengeRequest
    {
        [DataMember(Name = "user_id")] public string UserId;
        [DataMember(Name = "slot_id")] public long SlotId;
    }

    [DataContract]
    struct ClaimChallengeMilestoneRewardRequest
    {
        [DataMember(Name = "user_id")] public string UserId;
        [DataMember(Name = "slot_id")] public long SlotId;
        [DataMember(Name = "reward_index")] public long RewardIndex;
    }

    public void StartChallenge(long challengeLadderSlotId, CallbackContainer<long> callback)
    {
        // Without a user the error is heard before this method returns, and nothing is posted.
        if (!TryGetUser(out var user))
        {
            callback.OnError?.Invoke(new GSError());
            return;
        }

        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.START_CHALLENGE, SyncLevel.None, new StartChallengeRequest { UserId = user, SlotId = challengeLadderSlotId }),
            new CallbackContainer<long>(slot =>
            {
                // Comes before the slots are asked for, so slot data read inside this callback may
                // still be from before the start.
                callback.OnSuccess?.Invoke(slot);
                RequestSlots(null, SyncLevel.Regular);
            }, callback.OnError, CallbackErrorHandling.HandleError), () => challengeLadderSlotId);
    }

    /// <param name="callbackContainer">Hears of the payment.</param>
    /// <param name="requestChallengeSlotsCallbackContainer">Hears when the ladder says so too.</param>
    public void ClaimChallengeMilestoneReward(long challengeLadderSlotId, int milestoneIndex, CallbackContainer<(long, int)>? callbackContainer,
        CallbackContainer<bool>? requestChallengeSlotsCallbackContainer)
    {
        if (!TryGetUser(out var user))
        {
            callbackContainer?.OnError?.Invoke(new GSError());
            return;
        }

        var request = new ClaimChallengeMilestoneRewardRequest { UserId = user, SlotId = challengeLadderSlotId, RewardIndex = milestoneIndex };
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.CLAIM_CHALLENGE_MILESTONE_REWARD, SyncLevel.None, request),
            new CallbackContainer<(long, int)>(claimed =>
            {
                callbackContainer?.OnSuccess?.Invoke(claimed);
                // Raised with the arguments of the call, not with the claimed pair, and only on
                // success. Whoever listens hears of it before the slots are asked for.
                ChallengeEvents.TriggerChallengeMilestoneRewardClaimedEvent(challengeLadderSlotId, milestoneIndex);
                // The only use of the second container: when there is no user or the claim fails,
                // neither of its callbacks is invoked.
                RequestSlots(requestChallengeSlotsCallbackContainer, SyncLevel.None);
            }, callbackContainer?.OnError, CallbackErrorHandling.HandleError), () => (challengeLadderSlotId, milestoneIndex));
    }

    /// <summary>
    /// A missing service, profile or id ends as an empty string, so the caller gets no null and
    /// needs to test only the returned bool.
    /// </summary>
    bool TryGetUser(out string user)
    {
        user = Services.GetService<UserProfileService>()?.GetLocalUserProfile()?.UserId ?? "";
        if (user.Length == 0)
            Debug.LogError("Can't find local user profile");
        return user.Length > 0;
    }

    /// <summary>
    /// Null callbacks become a container that does nothing. Without a slot service no request is
    /// made, and the callbacks hear nothing.
    /// </summary>
    void RequestSlots(CallbackContainer<bool>? callbacks, SyncLevel level) =>
        Services.GetService<SlotService>()?.RequestEntitySlotsOfType(SlotType.ChallengeLadder, EntityType.Player, callbacks ?? new CallbackContainer<bool>(null, null), level);
}
