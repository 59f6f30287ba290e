using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Sections;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>Leads to a ship that was just built. A hull may have a storyboard of its own, by its art id.</summary>
public class ShipConstructionRevealSectionDirector : SectionDirectorBase
{
    const string Storyboard = "ship_reveal";
    const string StoryboardOfHull = "ship_reveal_{0:000}";

    [Stored] CinematicComponent _cinematicComponent = new();

    protected override void OnStarted()
    {
        base.OnStarted();
        if (!_cinematicComponent.Initialize(this, OnCinematicFinished))
            Debug.LogErrorFormat("Impossible to inizialize cinematic director component on {0}", Name);
    }

    protected override object? InitializeLocalContext(SectionStorage storage) => ShipConstructionDetailsInventoryItem.ForSection(storage, MySectionId);

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;

        var art = (_context as ShipConstructionDetailsInventoryItem)?.InventoryItem.HullSpec?.IdRefs?.ArtId ?? 0;
        _cinematicComponent.SetStoryboard(string.Format(StoryboardOfHull, art), Storyboard, _context);
        return _cinematicComponent.OnSectionEnterPrepareActivate(status, storage, ref answer);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer) && _cinematicComponent.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterActivate(status, storage, ref answer) && _cinematicComponent.OnSectionEnterActivate(status, storage, ref answer);

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionExitSleep(status, storage, ref answer) && _cinematicComponent.OnSectionExitSleep(status, storage, ref answer);

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionExitDrop(status, storage, ref answer) && _cinematicComponent.OnSectionExitDrop(status, storage, ref answer);

    /// <summary>The player stays as long as he likes.</summary>
    static void OnCinematicFinished(HashedGameEvent gameEvent, object data)
    {
    }
}
