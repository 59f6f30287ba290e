using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationMoodSFX : Behaviour
{
    public void Setup()
    {
    }

    public void EnableAmbience(bool start)
    {
    }

    public void Unload()
    {
    }
}
