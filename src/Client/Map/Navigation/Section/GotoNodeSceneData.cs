using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Where the map opens.</summary>
public class GotoNodeSceneData : SceneData
{
    public required NodeAddress NodeAddress { get; set; }

    /// <summary>What to look at, in the coordinates of the address's depth.</summary>
    public Vector3? WorldSpacePosition { get; set; }

    public Vector3 BattlePosition { get; set; }
    public ZoomLevels? Zoom { get; set; }

    /// <inheritdoc cref="ChangeViewData.ZoomUsingRatio"/>
    public bool ZoomUsingRatio { get; set; }

    public bool ForceShowSystemInfo { get; set; }

    /// <summary>The player wanted the map, and no place on it.</summary>
    public bool IsMapItself { get; set; }

    /// <summary>0 or less when nothing is to be chosen.</summary>
    public long PoiToSelect { get; set; }

    /// <summary>What the player had chosen there, for the way back.</summary>
    public MapChoice? Chosen { get; set; }

    public override string ToString()
    {
        try
        {
            return $"[GotoNodeSceneData] NodeAddress {NodeAddress} WorldSpacePosition {WorldSpacePosition} BattlePosition {BattlePosition}";
        }
        catch (Exception exception)
        {
            return $"Invalid address. {exception}";
        }
    }
}
