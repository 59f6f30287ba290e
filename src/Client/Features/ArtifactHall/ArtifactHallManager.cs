using Vantro.Client.Core;

namespace Vantro.Orvex.ArtifactHall;

[NotBuilt]
public class ArtifactHallManager
{
    public static ArtifactHallManager Instance { get; } = new();

    public int RefiningArtifactsBundleCount => 0;

    public void ShowTutorial(bool force)
    {
    }
}
