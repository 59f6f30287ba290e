using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class InventoryService(ServerContext ctx) : GSService(ctx)
{
    readonly Dictionary<long, Officer> _officers = new();

    SpecService SpecService => field ??= Services.GetService<SpecService>();

    /// <summary>Joins an item with what it is an item of.</summary>
    [NotBuilt]
    public void ResolveReference(InventoryItem item, LerpableProgressData previousAmount)
    {
    }

    [NotBuilt] public InventoryItem GetChestItemByID(long id) => null;

    /// <summary>As the tables know him: on the first level, until players can train their officers.</summary>
    public Officer GetOfficerById(long id)
    {
        if (!_officers.TryGetValue(id, out var officer) && SpecService.GetOfficerSpec(id) is { } spec)
            _officers.Add(id, officer = new Officer(spec, 1, 0, DeployedFleetType.Player) { Id = id });
        return officer;
    }

    [NotBuilt] public InventoryItem GetInventoryBlueprintItemById(long outputId, BlueprintOutputType blueprintType, bool ownedOnly) => null;

    protected override void Reset(ServerContext ctx)
    {
        base.Reset(ctx);
        _officers.Clear();
    }
}
