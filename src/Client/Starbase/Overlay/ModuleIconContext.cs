using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>A module as the icon over it sees it.</summary>
public class ModuleIconContext
{
    public required ModuleData ModuleData { get; set; }

    /// <summary>Zero leaves the icon as large as its template has it.</summary>
    public Vector3 ContainerScale { get; set; }
}
