namespace Vantro.Engine;

/// <summary>Where particles start and where they head.</summary>
public enum EmitterShape
{
    /// <summary>From one point, straight on.</summary>
    Point,

    /// <summary>From inside a ball, outwards.</summary>
    Sphere,

    /// <summary>Particles go from a disc across the forward axis into a cone around it.</summary>
    Cone,

    /// <summary>From a ring around the up axis, outwards.</summary>
    Ring,

    /// <summary>From inside a box, straight on.</summary>
    Box,
}
