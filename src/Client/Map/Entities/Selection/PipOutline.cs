using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class PipOutline : Behaviour
{
    public bool OutlineEnabled { get; set; }

    public void Initialise(FleetMeshSelector.FleetMesh[] pipMeshes, SceneObject template)
    {
    }

    public void CleanupHostileHighlight()
    {
    }
}
