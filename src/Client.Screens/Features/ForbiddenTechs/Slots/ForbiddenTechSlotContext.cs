namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>A ship's place for a tech, as it was when somebody asked.</summary>
public class ForbiddenTechSlotContext
{
    /// <summary>Stands for a hull that has no room for a tech.</summary>
    const long NoSlot = -1;

    public ForbiddenTechSlotState State { get; set; }

    /// <summary>What is in it. Of another player's ship no more is known than its level and tier.</summary>
    public ForbiddenTech? ForbiddenTech { get; set; }

    /// <summary>The place of the fleet among the player's.</summary>
    public int FleetIndex { get; set; }

    public static ForbiddenTechSlotContext CreateContext(Ship? ship, int fleetIndex)
    {
        if (ship?.Hull is not { ForbiddenTechSlot1SpecId: not NoSlot })
            return new ForbiddenTechSlotContext { State = ForbiddenTechSlotState.Hidden };

        var techs = ForbiddenTechManager.Instance;
        if (ship.ForbiddenTechSlots == null)
            techs.ResolveReferences(ship);
        return new ForbiddenTechSlotContext
        {
            State = techs.IsForbiddenTechFeatureUnlocked ? ship.GetForbiddenTechSlotState() : ForbiddenTechSlotState.Hidden,
            ForbiddenTech = ship.TryGetEquippedForbiddenTechId(out var id) ? techs.GetForbiddenTechById(id) : null,
            FleetIndex = fleetIndex
        };
    }

    /// <summary>Makes the slot of another player's fleet, which is seen only when something is in it.</summary>
    public static ForbiddenTechSlotContext CreateContext(FleetDeployedData? fleet, int fleetIndex)
    {
        if (fleet == null)
            return new ForbiddenTechSlotContext { State = ForbiddenTechSlotState.Hidden };

        return new ForbiddenTechSlotContext
        {
            State = fleet.GetForbiddenTechSlotState(),
            ForbiddenTech = fleet.TryGetForbiddenTechSpecId(out var id) && fleet.ForbiddenTechList is [{ } tech, ..]
                ? ForbiddenTechManager.Instance.CreateSyntheticForbiddenTech(id, tech.Level, tech.Tier)
                : null,
            FleetIndex = fleetIndex
        };
    }
}
