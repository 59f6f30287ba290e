using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

[NotBuilt]
public class AllianceManager
{
    /// <summary>The right to end and to replace the alliance's boosts.</summary>
    public const int ClearAllianceBuff = 20;

    public static AllianceManager Instance { get; } = new();

    public AllianceSettings AllianceSettings { get; } = new();

    public long GetLocalAllianceProfileId() => 0;
    public AllianceProfile GetLocalAllianceProfile() => null;
    public bool IsLocalPlayerPartOfAlliance() => false;
    public bool HasPermissionToPerformAction(int action) => false;

    public void RemoveInvite(AllianceProfile alliance)
    {
    }

    public void ShowAllianceProfile(long allianceId)
    {
    }
}
