using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

[NotBuilt]
public class AllianceManager
{
    public static AllianceManager Instance { get; } = new();

    public AllianceSettings AllianceSettings { get; } = new();

    public long GetLocalAllianceProfileId() => 0;
    public AllianceProfile GetLocalAllianceProfile() => null;
    public bool IsLocalPlayerPartOfAlliance() => false;

    public void RemoveInvite(AllianceProfile alliance)
    {
    }

    public void ShowAllianceProfile(long allianceId)
    {
    }
}
