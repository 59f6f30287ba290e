using Vantro.Engine;

namespace Vantro.Client.Sections;

/// <summary>Where the player may go from a scene, whichever of its sections he is in.</summary>
public class MainSceneDirectorHelper : Behaviour
{
    [Stored] SectionID[] _nextSections = [];

    public SectionID[] GetPossibleNextSections() => _nextSections;
}
