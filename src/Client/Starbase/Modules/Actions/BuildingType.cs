using System;

namespace Vantro.Orvex.Starbase;

/// <summary>What kind of building a module is. The game's data spells it in words: "Ship Construction".</summary>
public enum BuildingType
{
    Unknown = -1, CommandCentre, ResourceProduction, ResourceStorage, SafeValue, ShipConstruction, Hangar, Drydock, Officers, RepairStat, CraftingHub, Components, Refining,
    StationScanning, AllianceGifting, StationDefense, DefenseTech, ResearchStat, ArmadaSize,
    Missions, AwayTeams, Meals, Treasury, WaveDefense, Minigames, Challenges, Artifacts
}

static class BuildingTypes
{
    public static BuildingType Of(string type) => Enum.TryParse<BuildingType>(type.Replace(" ", ""), out var kind) && Enum.IsDefined(kind) ? kind : BuildingType.Unknown;
}
