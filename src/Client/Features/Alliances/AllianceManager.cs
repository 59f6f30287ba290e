using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

[NotBuilt]
public class AllianceManager
{
    public static AllianceManager Instance { get; } = new();

    public void RemoveInvite(AllianceProfile alliance)
    {
    }
}
