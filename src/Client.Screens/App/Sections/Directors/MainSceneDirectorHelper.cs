using System.Linq;

namespace Vantro.Client.Sections;

/// <summary>Where the player may go from a scene, whichever of its sections is open.</summary>
public class MainSceneDirectorHelper : Behaviour
{
    /// <summary>The places whose buttons stand in the HUD's menus.</summary>
    [Stored] ThumbActions _places;

    /// <summary>What only other ways lead to.</summary>
    [Stored] SectionID[] _nextSections = [];

    public SectionID[] GetPossibleNextSections() => [.. _nextSections, .. _places.Places.Select(static place => place.SectionID)];
}
