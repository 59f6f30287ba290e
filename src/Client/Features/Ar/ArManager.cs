#nullable enable
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.AR;

/// <summary>Places things of the game in the room around the player. Only phones can do that.</summary>
[NotBuilt]
public class ArManager : Behaviour
{
    public void BindContext(ArContext context)
    {
    }

    public void ReleaseContext()
    {
    }
}
