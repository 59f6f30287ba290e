/*
 * Chooses the context of the details section: the one passed as trigger argument, else the one in
 * storage, else a new one over all artifacts. The choice is stored, so a later visit without an
 * argument finds it.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>Leads to one artifact: the one that was asked for, the last one, or the first.</summary>
public class ArtifactHallDetailsSectionDirector : SectionDirectorLoadAndShow
{
    ArtifactHallDetailsContext? _detailsContext;

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        // An argument of another type becomes null and falls through to the next source.
        _detailsContext = storage.LastTriggerArgs as ArtifactHallDetailsContext ?? storage.GetState(SectionID.ArtifactHall_Details) as ArtifactHallDetailsContext ?? Anything();
        storage.SetState(SectionID.ArtifactHall_Details, _detailsContext);
        return _detailsContext;
    }

    static ArtifactHallDetailsContext Anything()
    {
        List<Artifact> artifacts = [.. ArtifactHallManager.Instance.GetAllArtifacts()];
        // Without artifacts this holds null and an empty list.
        return new ArtifactHallDetailsContext(artifacts.FirstOrDefault(), artifacts);
    }
}
