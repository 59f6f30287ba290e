using System;
using System.Collections.Generic;

namespace Vantro.Client.Sections;

/// <summary>Where the client is and where it goes; the section manager hands its one instance to every listener.</summary>
public class SectionStatus
{
    SectionID _previousSection;
    SectionID _currentSection;
    SectionID _nextSection;
    readonly HashSet<SectionID> _sectionsToPreload = new();

    /// <summary>The running change goes back, so the section that is left stays out of the history.</summary>
    public bool isGoBackStep;

    /// <summary>Whose screens were dropped in the running change.</summary>
    public readonly List<SectionID> SectionsDropped = new(Enum.GetValues<SectionID>().Length);

    public SectionID PreviousSection => _previousSection;
    public SectionID CurrentSection => _currentSection;
    public SectionID NextSection { get => _nextSection; set => _nextSection = value; }

    /// <summary>What the player may want next, as the director of the next section sees it.</summary>
    public HashSet<SectionID> SectionsToPreload => _sectionsToPreload;

    public void ActivateNext()
    {
        _previousSection = _currentSection;
        _currentSection = _nextSection;
    }

    public void ResetTo(SectionID id)
    {
        _nextSection = id;
        ActivateNext();
    }

    public override string ToString() =>
        $"Previos Section: {_previousSection}, CurrentSection: {_currentSection}, NextSection: {_nextSection}";
}
