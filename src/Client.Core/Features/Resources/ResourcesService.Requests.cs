using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player can do with resources: buy them, and open packages of them. The new amounts come back with the reply.</summary>
public partial class ResourcesService
{
    [DataContract]
    struct ResourceRequest
    {
        [DataMember(Name = "resource_dicts")] public List<Dictionary<string, long>> ResourceDict;
    }

    [DataContract]
    struct UnpackResourceBatchRequest
    {
        [DataMember(Name = "resource_dict")] public Dictionary<string, long> ResourceDict;
    }

    /// <summary>Buys them for the main hard currency.</summary>
    public void BuyResources(IList<ResourceData> resourceData, CallbackContainer<int> callbacks) => Send(GameServerEndpoints.BUY_RESOURCES, new ResourceRequest
    {
        ResourceDict = resourceData.Select(static resource => new Dictionary<string, long> { ["resource_id"] = resource.ID, ["amount"] = resource.Amount }).ToList()
    }, callbacks);

    /// <summary>Opens so many packages of a resource.</summary>
    public void UnpackResourceBatch(ResourceData resourceBatch, int amount, CallbackContainer<int> callbacks) => Send(GameServerEndpoints.UNPACK_RESOURCE_BATCH,
        new UnpackResourceBatchRequest { ResourceDict = new Dictionary<string, long> { [resourceBatch.ID.ToString(CultureInfo.InvariantCulture)] = amount } }, callbacks);

    void Send<T>(string path, T body, CallbackContainer<int> callbacks) =>
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.Regular, body), callbacks, static () => 1);
}
