#nullable enable
using Vantro.Client.Sections;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>Leads to the page of the player that the change brings. Who comes back finds the one he left.</summary>
public class PlayerProfileDirector : SectionDirectorLoadAndShow
{
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        if ((storage.LastTriggerArgs ?? storage.GetState(MySectionId)) is not UserProfile profile)
            return null;

        storage.SetState(MySectionId, profile);
        return new PlayerProfileDataContext(profile, PlayerProfileManager.Instance.GetPlayerStats(profile));
    }
}
