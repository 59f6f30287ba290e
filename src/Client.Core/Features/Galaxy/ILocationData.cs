using System;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>Whatever has a place on the galaxy map.</summary>
public interface ILocationData : IEquatable<ILocationData>
{
    long ID { get; }
    Vector3 GalaxyPosition { get; }

    /// <summary>Zero for what lives on the galaxy map alone.</summary>
    Vector3 SystemPosition { get; }
    NodeAddress Address { get; }

    /// <summary>A course to something that isn't static follows it.</summary>
    bool Static { get; }

    /// <summary>Zero at a depth where it has no place.</summary>
    Vector3 GetRelativePosition(NodeDepth depth) => depth switch
    {
        NodeDepth.Galaxy => GalaxyPosition,
        NodeDepth.SolarSystem => SystemPosition,
        _ => Vector3.Zero
    };

    /// <summary>Serves who has a place at these two depths; to be asked for another is an error.</summary>
    static Vector3 PlaceAt(NodeDepth depth, Vector3 inSystem, Vector3 inGalaxy, string complaint, int logGroup = (int)OrvexLogGroups.Default)
    {
        if (depth is not (NodeDepth.SolarSystem or NodeDepth.Galaxy))
            Debug.LogErrorFormat(logGroup, complaint, depth);
        return depth switch
        {
            NodeDepth.SolarSystem => inSystem,
            NodeDepth.Galaxy => inGalaxy,
            _ => Vector3.Zero
        };
    }
}
