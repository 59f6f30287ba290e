using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>What the server says of the player's forbidden techs. It is merged into those that the tables have made, so that a tech stays the same object.</summary>
public class ForbiddenTechDataContainer(InventoryService inventory) : IBinaryDataContainer<EntityGroup, Type>
{
    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        var techs = ForbiddenTechsResponse.Parser.ParseFrom(entityGroup.Group).ForbiddenTechs;
        foreach (var record in techs)
        {
            if (inventory.GetForbiddenTechInventoryItemById(record.Id) is not { } item)
                continue;
            item.ForbiddenTech.MergeFrom(record);
            item.IsNew = !item.ForbiddenTech.IsLocked && IsNew(item.RefId);
        }

        if (techs.Count > 0)
            inventory.Events.ForbiddenTechInventoryUpdated();
    }

    bool IsNew(long id)
    {
        if (inventory.NewFlags is not { } flags)
            return false;
        if (!flags.IsKnown(NewFlagType.InventoryItemForbiddenTech, id, out var isNew))
            flags.SetNew(NewFlagType.InventoryItemForbiddenTech, id, showBreadcrumb: true);
        return isNew;
    }
}
