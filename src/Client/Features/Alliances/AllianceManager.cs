using Vantro.Client.Core;
using Vantro.Networking.Core;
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
    public bool HasPermissionToPerformAction(AlliancePermission permission) => false;

    public void RemoveInvite(AllianceProfile alliance)
    {
    }

    public void ShowAllianceProfile(long allianceId)
    {
    }

    public void ShowAllianceProfile(PlayerAllianceInfo profile)
    {
    }

    /// <summary>How the local player's alliance stands to that one, as its profile has it.</summary>
    public bool TryGetAllianceDiplomacyStatus(long allianceId, out AllianceProfile allianceProfile)
    {
        allianceProfile = null;
        return false;
    }

    public void SendInvite(string userId, CallbackContainer<AllianceProfile> callbackContainer)
    {
    }
}
