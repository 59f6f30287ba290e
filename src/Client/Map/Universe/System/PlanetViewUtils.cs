#nullable enable
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>Builds what is seen of a star system on its map.</summary>
[NotBuilt]
public class PlanetViewUtils : Behaviour
{
    public bool IsBackdropEnabled { get => false; set { } }

    public void Clear()
    {
    }

    public void PlayMoodSFX(bool play)
    {
    }
}
