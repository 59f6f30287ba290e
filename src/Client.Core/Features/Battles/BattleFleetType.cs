namespace Vantro.OrvexServer.Models;

/// <summary>Whether a side of a fight is one fleet or several.</summary>
public enum BattleFleetType
{
    Single, Multi
}
