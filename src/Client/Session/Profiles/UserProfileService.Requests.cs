/*
 * Turns cosmetic changes, stage moves and profile lookups into POST requests to the game server.
 * The public methods go through Change, which adapts the caller's optional callbacks, while Fetch
 * keeps the _inProgress flag; both end in Send, which builds the request, dispatches it and splits
 * success from failure. The response itself is not handed on: callers get a value that the client
 * holds once the request has succeeded.
 */
using System;
using System.Collections.Generic;
using System.Runtime.Serialization;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>What the service asks of the game server.</summary>
public partial class UserProfileService
{
    public void EquipCosmetic(Cosmetic cosmetic, CallbackContainer<long> callbacks) =>
        Change(GameServerEndpoints.EQUIP_COSMETIC, SyncLevel.None, new CosmeticEquipRequest { CosmeticRefID = cosmetic.Id }, callbacks, () => cosmetic.Id);

    /// <summary>
    /// The request names the cosmetic's type, not its id; the id only goes back to the caller on
    /// success.
    /// </summary>
    public void UnequipCosmetic(Cosmetic cosmetic, CallbackContainer<long> callbacks) =>
        Change(GameServerEndpoints.UNEQUIP_COSMETIC, SyncLevel.None, new CosmeticUnequipRequest { CosmeticType = (int)cosmetic.Type }, callbacks, () => cosmetic.Id);

    public void ApplyCosmetic(long cosmeticId, long targetId, CallbackContainer<long> callbacks) =>
        Change(GameServerEndpoints.APPLY_COSMETIC, SyncLevel.Regular, new CosmeticApplyRequest { CosmeticID = cosmeticId, TargetId = targetId }, callbacks, () => cosmeticId);

    /// <summary>
    /// Names a slot rather than a cosmetic, so success answers with the slot's number.
    /// </summary>
    public void RemoveCosmetic(int cosmeticSlot, long targetId, CallbackContainer<int> callbacks) =>
        Change(GameServerEndpoints.REMOVE_COSMETIC, SyncLevel.Regular, new CosmeticRemoveRequest { CosmeticSlot = cosmeticSlot, TargetId = targetId }, callbacks, () => cosmeticSlot);

    /// <summary>Answers the stage that the player is in then.</summary>
    public void MoveToNextFTUEStage(CallbackContainer<int> callbacks) =>
        Change(GameServerEndpoints.MOVE_TO_NEXT_FTUE_STAGE, SyncLevel.None, new object(), callbacks, () => GetLocalUserProfile().FtueStage);

    /// <summary>
    /// Lowers _inProgress before either callback runs, so that a callback which starts the next
    /// fetch finds it false and does not have its own flag wiped afterwards. Both callbacks are
    /// called unchecked and must not be null.
    /// </summary>
    void Fetch(List<string> userIds, Action onSuccess, Action<GSError> onError)
    {
        _inProgress = true;
        Send(GameServerEndpoints.GET_USER_PROFILES, SyncLevel.None, RequestDispatcher.DataType.ProtoBuff, new UserProfileRequest { UserIds = userIds },
            CallbackErrorHandling.Ignore, null, error =>
            {
                _inProgress = false;
                onError(error);
            }, () =>
            {
                _inProgress = false;
                onSuccess();
            });
    }

    /// <summary>
    /// The callbacks and each of their members may be null. The result is a function because it
    /// runs only after success: a stage move thus reads the profile as it is then, not as it was
    /// when the request left.
    /// </summary>
    void Change<TBody, T>(string path, SyncLevel level, TBody body, CallbackContainer<T> callbacks, Func<T> result) =>
        Send(path, level, RequestDispatcher.DataType.Unspecified, body, CallbackErrorHandling.HandleError, callbacks?.OnRetry,
            error => callbacks?.OnError?.Invoke(error), () => callbacks?.OnSuccess?.Invoke(result()));

    void Send<TBody>(string path, SyncLevel level, RequestDispatcher.DataType accept, TBody body, CallbackErrorHandling errorHandling,
        OnRetry onRetry, Action<GSError> onError, Action onSuccess)
    {
        var request = Dispatcher.GetDefaultPostRequest(
            GameServerEndpoints.GAME_SERVER_URL_KEY, path, null, level, RequestDispatcher.DataType.ProtoBuff, accept);
        request.Body = JsonParse.ToJson(body, false);
        request.OnRetry = onRetry;
        // The dispatcher tells only whether it succeeded, so the error is looked up by the
        // request's Uid.
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            if (succeeded)
                onSuccess();
            else
                onError(Errors.FetchError(request.Uid));
        }, null, errorHandling);
    }

    sealed class UserProfileRequest
    {
        [DataMember(Name = "user_ids")] public List<string> UserIds;
    }

    sealed class CosmeticEquipRequest
    {
        [DataMember(Name = "item_ref_id")] public long CosmeticRefID;
    }

    sealed class CosmeticUnequipRequest
    {
        [DataMember(Name = "cosmetic_type")] public int CosmeticType;
    }

    sealed class CosmeticApplyRequest
    {
        [DataMember(Name = "cosmetic_id")] public long CosmeticID;
        [DataMember(Name = "target_id")] public long TargetId;
    }

    sealed class CosmeticRemoveRequest
    {
        [DataMember(Name = "cosmetic_slot")] public int CosmeticSlot;
        [DataMember(Name = "target_id")] public long TargetId;
    }
}
