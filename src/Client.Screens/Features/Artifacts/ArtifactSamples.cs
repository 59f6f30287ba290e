using System.Linq;

namespace Vantro.Orvex.ArtifactHall;

public class ArtifactHallInventoryViewControllerSample : ScreenSample
{
    public override object Make() => ArtifactHallInventorySectionDirector.MakeContext();
}

public class ArtifactHallDetailsViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var artifacts = ArtifactHallManager.Instance.GetAllArtifacts();
        return new ArtifactHallDetailsContext(artifacts.LastOrDefault(static artifact => !artifact.IsMaxLevel) ?? artifacts.FirstOrDefault(), artifacts);
    }
}
