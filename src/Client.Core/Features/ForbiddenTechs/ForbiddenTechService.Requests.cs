/*
 * Sends the player's orders about forbidden techs to the game server and takes in the answers.
 * Slotting, unslotting and swapping go through Request, which reports only true or an error;
 * level-ups and tier-ups go through Upgrade, and the question about chances through Query. Binary
 * groups from the server reach ParseBinaryObject, which keeps the newest outcome and chances in
 * two properties, and the functions handed to Dispatch and Query read them from there. Each
 * property holds one value for whichever tech, so it is emptied before a new request.
 * RegisterEvents ties this container to both group types.
 */
using System;
using System.Runtime.CompilerServices;
using System.Runtime.Serialization;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Building techs into ships, and trying to improve them. A try can fail, and costs the same.</summary>
public partial class ForbiddenTechService : IBinaryDataContainer<EntityGroup, Type>
{
    /// <summary>
    /// Raised after the caller's own success callback, for a level-up request that came back
    /// without an error. The instance tells how the try went.
    /// </summary>
    public HubEvent<ForbiddenTechInstance> OnForbiddenTechLevelUpSuccessEvent;
    public HubEvent<ForbiddenTechInstance> OnForbiddenTechTierUpSuccessEvent;

    /// <summary>
    /// The DataMember names are the keys of the request body, so they have to stay as the server
    /// expects them; the C# names are free.
    /// </summary>
    [DataContract]
    struct ForbiddenTechSlotRequest
    {
        [DataMember(Name = "ship_id")] public long ShipId;
        [DataMember(Name = "forbidden_tech_id")] public long ForbiddenTechId;
        [DataMember(Name = "slot_id")] public long SlotId;
    }

    /// <summary>
    /// The slot alone says what to take out; neither ship nor tech is sent.
    /// </summary>
    [DataContract]
    struct ForbiddenTechUnslotRequest
    {
        [DataMember(Name = "slot_id")] public long SlotId;
    }

    [DataContract]
    struct ForbiddenTechSwapRequest
    {
        [DataMember(Name = "slot_a_id")] public long SlotIdA;
        [DataMember(Name = "slot_b_id")] public long SlotIdB;
    }

    [DataContract]
    struct ForbiddenTechUpgradeRequest
    {
        [DataMember(Name = "user_id")] public string UserId;
        [DataMember(Name = "forbidden_tech_id")] public long ForbiddenTechId;
    }

    /// <summary>How the last try went.</summary>
    public ForbiddenTechInstance? ForbiddenTechInstanceOutcome { get; private set; }

    /// <summary>The last that the server has named, of whichever tech.</summary>
    public ForbiddenTechChances? ForbiddenTechChances { get; private set; }

    public void RequestUpdateForbiddenTechInSlot(long shipId, long forbiddenTechId, long slotId, CallbackContainer<bool>? callbacks) => Request(
        GameServerEndpoints.SLOT_FORBIDDEN_TECH, new ForbiddenTechSlotRequest { ShipId = shipId, ForbiddenTechId = forbiddenTechId, SlotId = slotId }, callbacks);

    public void RequestUnslotForbiddenTechInSlot(long slotId, CallbackContainer<bool>? callbacks) =>
        Request(GameServerEndpoints.REMOVE_FORBIDDEN_TECH, new ForbiddenTechUnslotRequest { SlotId = slotId }, callbacks);

    public void RequestSwapForbiddenTechInSlot(long slotIdA, long slotIdB, CallbackContainer<bool>? callbacks) =>
        Request(GameServerEndpoints.SWAP_FORBIDDEN_TECH, new ForbiddenTechSwapRequest { SlotIdA = slotIdA, SlotIdB = slotIdB }, callbacks);

    /// <param name="forbiddenTechChances">Is filled. An answer for a tech that it isn't about any more is dropped.</param>
    public void RequestGetUpgradeChances(long forbiddenTechId, ForbiddenTechChances forbiddenTechChances, CallbackContainer<ForbiddenTechChances>? callbacks)
    {
        // Compares the tech that the caller's object is about now with the one asked for. Asked
        // for 7 and now about 9, the answer is dropped; an object that names no tech yet falls
        // back to 7 and is filled.
        bool IsStillWanted() => (forbiddenTechChances.ForbiddenTechInventoryItem?.ForbiddenTech?.Id ?? forbiddenTechId) == forbiddenTechId;

        // Without this, an answer that brings no chances would hand out those of an earlier
        // request. The last function below then gives an empty object instead.
        ForbiddenTechChances = null;
        Query(PostUpgrade(GameServerEndpoints.GET_FORBIDDEN_TECH_CHANCES, forbiddenTechId), new CallbackContainer<ForbiddenTechChances>(
            answer =>
            {
                if (IsStillWanted())
                {
                    forbiddenTechChances.ReplaceBy(answer);
                    // Needs the costs that ReplaceBy has just brought in, and comes before the
                    // status says Done, so that whoever waits for Done finds the costs joined.
                    UpdateForbiddenTechChancesCosts(forbiddenTechChances);
                    forbiddenTechChances.SetFetchStatus(DataStatus.Done);
                }

                // The caller hears of the answer even when it was too late to fill the object.
                callbacks?.OnSuccess?.Invoke(answer);
            },
            error =>
            {
                if (IsStillWanted())
                    forbiddenTechChances.SetFetchStatus(DataStatus.Error);
                callbacks?.OnError?.Invoke(error);
            },
            callbacks?.OnRetry), () => ForbiddenTechChances ?? new ForbiddenTechChances());
    }

    /// <summary>The answer says whether it has succeeded.</summary>
    public void RequestLevelUp(long forbiddenTechId, CallbackContainer<ForbiddenTechInstance>? callbacks) =>
        Upgrade(GameServerEndpoints.LEVEL_UP_FORBIDDEN_TECH, forbiddenTechId, callbacks, instance => OnForbiddenTechLevelUpSuccessEvent.Raise(instance));

    /// <inheritdoc cref="RequestLevelUp"/>
    public void RequestTierUp(long forbiddenTechId, CallbackContainer<ForbiddenTechInstance>? callbacks) =>
        Upgrade(GameServerEndpoints.TIER_UP_FORBIDDEN_TECH, forbiddenTechId, callbacks, instance => OnForbiddenTechTierUpSuccessEvent.Raise(instance));

    /// <summary>
    /// Overwrites the last value of its kind and passes over other types. The functions given to
    /// Dispatch and Query read these properties, so the group must be parsed before they run.
    /// </summary>
    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == Type.ForbiddenTechInstance)
            ForbiddenTechInstanceOutcome = ForbiddenTechInstance.Parser.ParseFrom(entityGroup.Group);
        else if (entityGroup.Type == Type.ForbiddenTechChances)
            ForbiddenTechChances = ForbiddenTechChances.Parser.ParseFrom(entityGroup.Group);
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        // Both types that ParseBinaryObject handles are registered here; a new type needs a line
        // in both places.
        var registry = (GameServerModelRegistry)ctx.Internals.ModelRegistry;
        registry.TryRegisterDataContainer(this, Type.ForbiddenTechChances);
        registry.TryRegisterDataContainer(this, Type.ForbiddenTechInstance);
    }

    void UpdateForbiddenTechChancesCosts(ForbiddenTechChances chances)
    {
        if (chances.UpgradeCost.Count == 0)
            return;

        var costs = ResourcesService.ConvertToMutableResourceData(chances.UpgradeCost);
        // Pairs each price with what the player owns. A resource that the player has no entry for
        // is shown as 0 owned, so a price of 50 stands against 0.
        chances.UpgradeResourceCostDatas = costs.ConvertAll(cost =>
            new ResourceCostData(cost, ResourcesService.TryGetResourceByID(cost.ID, out var owned) ? owned : new ResourceData(cost.Spec, 0)));
        // Chances without a tech still get their cost pairs above; only the step's action data is
        // left out.
        var tech = chances.ForbiddenTechInventoryItem?.ForbiddenTech;
        if (chances.Type == ForbiddenTechUpgradeType.ForbiddenTechUpgradeLevel)
            tech?.UpdateLevelUpActionData(costs, [], ResourcesService);
        else if (chances.Type == ForbiddenTechUpgradeType.ForbiddenTechUpgradeTier)
            tech?.UpdateTierUpActionData(costs, [], ResourcesService);
    }

    /// <summary>
    /// The answer's content isn't read: success is true by the last function. Leave operation out
    /// when calling, so that the log names the public method that asked.
    /// </summary>
    void Request<T>(string path, T body, CallbackContainer<bool>? callbacks, [CallerMemberName] string operation = "") => Dispatch(
        Dispatcher.PostToGame(path, SyncLevel.Regular, body),
        new CallbackContainer<bool>(
            isDone => callbacks?.OnSuccess?.Invoke(isDone),
            error =>
            {
                callbacks?.OnError?.Invoke(error);
                Debug.LogErrorFormat("{0}::{1}() - failed\n{2}", GetType().FullName, operation, error);
            },
            callbacks?.OnRetry),
        static () => true);

    /// <summary>
    /// Shared by the question about chances and by both kinds of upgrade. Without a local profile
    /// the user id is sent empty.
    /// </summary>
    HttpRequest PostUpgrade(string path, long forbiddenTechId) => Dispatcher.PostToGame(path, SyncLevel.Regular, new ForbiddenTechUpgradeRequest
    {
        UserId = Services.GetRequiredService<UserProfileService>().GetLocalUserProfile()?.UserId ?? "", ForbiddenTechId = forbiddenTechId
    });

    void Upgrade(string path, long forbiddenTechId, CallbackContainer<ForbiddenTechInstance>? callbacks, Action<ForbiddenTechInstance> tell)
    {
        // An answer without an outcome must not repeat the last one.
        ForbiddenTechInstanceOutcome = null;
        Dispatch(PostUpgrade(path, forbiddenTechId), new CallbackContainer<ForbiddenTechInstance>(
            instance =>
            {
                // The caller comes first, then the event's listeners. By now the function below
                // has merged the outcome, so both see the player's tech as it is after the try.
                callbacks?.OnSuccess?.Invoke(instance);
                tell(instance);
            },
            error => callbacks?.OnError?.Invoke(error),
            callbacks?.OnRetry), () =>
        {
            var outcome = ForbiddenTechInstanceOutcome ?? new ForbiddenTechInstance();
            if (GetForbiddenTechById(forbiddenTechId) is { } tech)
            {
                // Changes the tech that the inventory hands out instead of replacing it, so those
                // who hold it see the new state. Its buffs were made for the old level and have to
                // be resolved again afterwards.
                tech.MergeFrom(outcome.ForbiddenTech);
                ResolveReferences(tech);
            }

            return outcome;
        });
    }
}
