using System;
using System.Collections.Generic;
using System.Collections.ObjectModel;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>The artifacts as the player wants to see them.</summary>
public class ArtifactHallInventoryContext(List<Artifact> artifacts, SortComparer sortOptions, List<ResourceData> hudResources)
{
    SelectableListData<Artifact> _artifacts = new(artifacts, sortOptions, DateTime.MaxValue);

    public ReadOnlyCollection<Artifact> Artifacts => _artifacts.List;
    public SortComparer ArtifactsSortOptions => _artifacts.SortOptions;

    /// <summary>What the screen's bar shows.</summary>
    public List<ResourceData> HudResourcesDataList => hudResources;

    public Artifact this[int index] => _artifacts[index];

    public void Sort() => _artifacts.TrySort();
}
