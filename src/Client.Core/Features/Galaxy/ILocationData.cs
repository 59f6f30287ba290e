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
}
