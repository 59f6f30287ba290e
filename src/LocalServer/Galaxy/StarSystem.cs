using System.Collections.Generic;

namespace Orvex.LocalServer.Galaxy;

/// <param name="Id">Also the id of its name among the game's texts.</param>
/// <param name="Priority">1 for the stars that a far view still names, 3 for the least.</param>
/// <param name="Faction">-1 when it belongs to none.</param>
/// <param name="Hazard">What harms ships here, a row of hazard_specs.xml; -1 for nothing.</param>
/// <param name="Star">The look of its sun.</param>
/// <param name="Sky">The look of what lies behind it.</param>
internal sealed record StarSystem(
    long Id, string Name, int X, int Y, int Level, int Priority, long Faction, bool DeepSpace, long Hazard, int HazardLevel, string Star, string Sky)
{
    /// <summary>How firmly the faction holds it: 1 at its border, up to <see cref="StarMap.MostInfluence"/> in its heart; 0 without a faction.</summary>
    public int Influence { get; set; }

    public List<Lane> Lanes { get; } = [];

    public List<Body> Bodies { get; } = [];

    /// <summary>Players defend it together, and come there on no other way.</summary>
    public bool IsDefended => Bodies.Exists(static body => body.Kind == Body.Defended);

    /// <summary>About how strong the hostiles at a camp are.</summary>
    public int LevelAt(Body camp) => camp.SpawnLevel ?? Level;
}
