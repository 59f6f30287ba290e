#nullable disable
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ArtifactHall;

[NotBuilt]
public class ArtifactHallManager
{
    public static ArtifactHallManager Instance { get; } = new();

    public int RefiningArtifactsBundleCount => 0;

    public void ShowTutorial(bool force)
    {
    }
    public bool IsRefinableArtifactResource(ResourceSpec resource) => false;
}
