#nullable enable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>Opens the page of a player.</summary>
public class PlayerProfileManager
{
    public static PlayerProfileManager Instance { get; } = new();

    /// <summary>False for somebody who has no page.</summary>
    public bool ShowPlayerProfile(string userId) =>
        !string.IsNullOrEmpty(userId) && ShowPlayerProfile(UserProfileManager.Instance.GetUserProfile(userId, null, false));

    /// <inheritdoc cref="ShowPlayerProfile(string)"/>
    public bool ShowPlayerProfile(UserProfile? profile) => profile is { IsPlayer: true } && Hub.SectionManager.TriggerSectionChange(SectionID.PlayerProfile, profile);

    /// <summary>Asks for them anew each time.</summary>
    public IUserStats GetPlayerStats(UserProfile profile) => Hub.App.Services.GetService<PlayerStatsService>().GetPlayerStats(profile.UserId);
}
