using System;
using System.Collections.Generic;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What the service asks of the game server.</summary>
public partial class UserProfileService
{
    public void EquipCosmetic(Cosmetic cosmetic, CallbackContainer<long> callbacks) =>
        Change(GameServerEndpoints.EQUIP_COSMETIC, SyncLevel.None, new CosmeticEquipRequest { CosmeticRefID = cosmetic.Id }, callbacks, () => cosmetic.Id);

    public void UnequipCosmetic(Cosmetic cosmetic, CallbackContainer<long> callbacks) =>
        Change(GameServerEndpoints.UNEQUIP_COSMETIC, SyncLevel.None, new CosmeticUnequipRequest { CosmeticType = (int)cosmetic.Type }, callbacks, () => cosmetic.Id);

    public void ApplyCosmetic(long cosmeticId, long targetId, CallbackContainer<long> callbacks) =>
        Change(GameServerEndpoints.APPLY_COSMETIC, SyncLevel.Regular, new CosmeticApplyRequest { CosmeticID = cosmeticId, TargetId = targetId }, callbacks, () => cosmeticId);

    public void RemoveCosmetic(int cosmeticSlot, long targetId, CallbackContainer<int> callbacks) =>
        Change(GameServerEndpoints.REMOVE_COSMETIC, SyncLevel.Regular, new CosmeticRemoveRequest { CosmeticSlot = cosmeticSlot, TargetId = targetId }, callbacks, () => cosmeticSlot);

    /// <summary>Answers the stage that the player is in then.</summary>
    public void MoveToNextFTUEStage(CallbackContainer<int> callbacks) =>
        Change(GameServerEndpoints.MOVE_TO_NEXT_FTUE_STAGE, SyncLevel.None, new object(), callbacks, () => GetLocalUserProfile()?.FtueStage ?? 0);

    void Fetch(List<string> userIds, Action<List<UserProfile>> onSuccess, Action<GSError?> onError)
    {
        _inProgress = true;
        var request = Dispatcher.PostToGame(GameServerEndpoints.GET_USER_PROFILES, SyncLevel.None, new UserProfileRequest { UserIds = userIds });
        Query(request, new CallbackContainer<List<UserProfile>>(received =>
        {
            _inProgress = false;
            onSuccess(received);
        }, error =>
        {
            _inProgress = false;
            onError(error);
        }), () => _dataContainer.VolatileProfiles ?? [], errorHandling: CallbackErrorHandling.Ignore);
    }

    void Change<TBody, T>(string path, SyncLevel level, TBody body, CallbackContainer<T> callbacks, Func<T> result) =>
        Dispatch(Dispatcher.PostToGame(path, level, body), callbacks, result);

    sealed class UserProfileRequest
    {
        [DataMember(Name = "user_ids")] public List<string>? UserIds;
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
