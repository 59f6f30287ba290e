using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player's alliance owns together. The server tells of it when asked, and pushes what changes.</summary>
public partial class InventoryService : IBinaryDataContainer<EntityGroup, Type>
{
    const string BankTarget = "resources:change";

    List<InventoryItem>? _allianceInventory;

    /// <summary>Null before it has come, which this begins.</summary>
    public List<InventoryItem>? AllianceInventory
    {
        get
        {
            if (_allianceInventory == null)
                RequestAllianceInventory(null);
            return _allianceInventory;
        }
    }

    /// <summary>Fetches it anew.</summary>
    public void RequestAllianceInventory(CallbackContainer<List<InventoryItem>>? callbacks)
    {
        var request = new AllianceBankResourceRequest { UserId = Services.GetService<UserProfileService>()?.GetLocalUserProfile()?.UserId };

        // Whoever is put out meanwhile hears of that by its own news.
        Query(Dispatcher.PostToGame(GameServerEndpoints.GET_ALLIANCE_BANK_RESOURCES, SyncLevel.None, request), callbacks, () => _allianceInventory ?? [], errorHandling: CallbackErrorHandling.LeaveToCaller);
    }

    void ClearAllianceBank()
    {
        if (_allianceInventory == null)
            return;
        _allianceInventory.Clear();
        InventoryEvents.TriggerAllianceInventoryUpdatedEvent();
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        _allianceInventory ??= [];
        _allianceInventory.Clear();
        foreach (var item in AllianceGetBankResourcesResponse.Parser.ParseFrom(entityGroup.Group).Items)
            Put(item);
        _eventContainer.AllianceInventoryUpdated();
    }

    void ListenToBank(ServerContext ctx)
    {
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.AllianceGetBankResources);
        Services.GetService<RealtimeService>()?.RegisterDataByTargetListener(BankTarget, OnBankPush);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged);
    }

    void OnAllianceChanged()
    {
        if (Services.GetService<AllianceServerService>()?.GetLocalAllianceProfileId() is > 0)
            RequestAllianceInventory(null);
        else
            ClearAllianceBank();
    }

    /// <summary>Things that it doesn't name are still there.</summary>
    void OnBankPush(RealtimeDataPayload payload)
    {
        if (_allianceInventory == null || string.IsNullOrEmpty(payload?.Data)
            || !RealtimeJsonHelper.TryParseJsonData<AllianceInventoryDataJson>(false, payload.Data, out var news) || news.InventoryItems == null)
            return;

        foreach (var item in news.InventoryItems.Where(static item => item != null).Select(PlayerInventoryParser.ConvertJSONItemsToProtobuf).OfType<InventoryItem>())
            Put(item);
        _eventContainer.AllianceInventoryUpdated();
    }

    void Put(InventoryItem item)
    {
        ResolveReference(item, null);
        _allianceInventory ??= [];
        var at = _allianceInventory.FindIndex(known => known.ID == item.ID);
        if (at < 0)
            _allianceInventory.Add(item);
        else
            _allianceInventory[at] = item;
    }

    [DataContract]
    struct AllianceBankResourceRequest
    {
        [DataMember(Name = "user_id")] public string? UserId;
    }
}
