/*
 * Offers three calls to switch something on and off, all with empty bodies, so calling them
 * changes nothing.
 */
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

[NotBuilt]
public class CloakFetchAndExecute : Behaviour
{
    public void Activate()
    {
    }

    public void ActivateAtTheEnd()
    {
    }

    public void Deactivate()
    {
    }
}
