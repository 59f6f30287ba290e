using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class OutlineSpawner : Behaviour
{
    public bool OutlineEnabled { get; set; }

    public void CleanupHostileHighlight()
    {
    }
}
