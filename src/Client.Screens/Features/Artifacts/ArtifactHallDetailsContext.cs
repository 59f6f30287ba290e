using System.Collections.Generic;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>An artifact, and those that the arrows lead to.</summary>
public class ArtifactHallDetailsContext(Artifact? artifact, IReadOnlyList<Artifact> artifactList)
{
    /// <summary>Null when there is none.</summary>
    public Artifact? Artifact { get; set; } = artifact;

    public IReadOnlyList<Artifact> ArtifactList => artifactList;
}
