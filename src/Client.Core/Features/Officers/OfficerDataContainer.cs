using System.Collections.Generic;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// What the server says of the player's officers and of what they have learnt. It is merged into those whom the tables have made, so that an officer
/// stays the same object.
/// </summary>
public class OfficerDataContainer(InventoryService inventory) : IBinaryDataContainer<EntityGroup, Type>
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    /// <summary>Officers that the player has, or has begun to find, each once.</summary>
    public List<Officer> OwnedOfficers { get; } = [];

    /// <summary>The traits of each officer. Null until the server has told.</summary>
    public Dictionary<long, ActiveOfficerTraits>? ActiveOfficerTraits { get; private set; }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == Type.Officers)
            Merge(OfficersResponse.Parser.ParseFrom(entityGroup.Group).Officers);
        else
        {
            ActiveOfficerTraits = new(OfficerTraitsResponse.Parser.ParseFrom(entityGroup.Group).ActiveOfficerTraits);
            OwnedOfficers.ForEach(inventory.ResolveTraits);
        }
    }

    public void HandleResponseData(Type type)
    {
        if (type != Type.Officers)
            return;
        foreach (var officer in OwnedOfficers)
        {
            inventory.RefreshOfficer(officer, officer.DirtyFlagsObservable.DirtyFlags);
            officer.DirtyFlagsObservable.EnableImmediateMode = true;
        }
    }

    void Merge(IEnumerable<Officer> received)
    {
        var isAnyNew = false;
        foreach (var record in received)
        {
            if (inventory.FindOfficerItem(record.Id) is not { Officer: { } officer } item)
            {
                Debug.LogErrorFormat(LogGroup, "The server knows an officer {0} that the tables don't.", record.Id);
                continue;
            }

            var (observable, shards) = (officer.DirtyFlagsObservable, officer.ShardCount);
            var isImmediate = observable.EnableImmediateMode;
            observable.EnableImmediateMode = false;
            officer.MergeFrom(record);
            isAnyNew |= item.IsNew = officer.State != OfficerState.Locked && IsNew(item.RefId);
            if (!OwnedOfficers.Contains(officer))
                OwnedOfficers.Add(officer);
            inventory.RefreshOfficer(officer, observable.DirtyFlags);
            if (officer.HasEnoughShardsAndRankToPromote && officer.ShardCount != shards)
                inventory.NewFlags?.SetBreadcrumb(NewFlagType.InventoryItemOfficers, item.RefId);
            observable.EnableImmediateMode = isImmediate;
        }

        if (isAnyNew)
            inventory.Events.OfficersUpdated();
    }

    bool IsNew(long id)
    {
        if (inventory.NewFlags is not { } flags)
            return false;
        if (!flags.IsKnown(NewFlagType.InventoryItemOfficers, id, out var isNew))
            flags.SetNew(NewFlagType.InventoryItemOfficers, id, showBreadcrumb: true);
        return isNew;
    }
}
