using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

public partial class InventoryItem
{
    /// <summary>Schematics are used up, blueprints are kept.</summary>
    public enum BlueprintState
    {
        Undefined = -1, Locked, UnlockedBlueprints, UnlockedSchematics, IncompleteBlueprints, IncompleteSchematics
    }

    /// <summary>None for what is no blueprint.</summary>
    public BlueprintSpec BlueprintSpec { get; set; }

    /// <summary>None for what builds no ship.</summary>
    public HullSpec HullSpec => BlueprintSpec?.Hull;

    [NotBuilt] public long RefId => 0;

    /// <summary>A rare find that completes what it belongs to.</summary>
    [NotBuilt] public bool Jackpot => false;
}
