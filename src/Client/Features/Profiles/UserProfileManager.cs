using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>The screens' way to what is known of players.</summary>
public class UserProfileManager
{
    CachedService<UserProfileService> _userProfileServiceCache;

    public static UserProfileManager Instance { get; } = new();

    public UserProfile GetLocalUserProfile() => _userProfileServiceCache.Service?.GetLocalUserProfile();

    /// <inheritdoc cref="UserProfileService.GetUserProfile"/>
    public UserProfile GetUserProfile(string userID, string unfetchedName, bool forceFetch) =>
        _userProfileServiceCache.Service?.GetUserProfile(userID, unfetchedName, forceFetch);

    /// <inheritdoc cref="UserProfileService.CreateNonPlayerUserProfile(string, DeployedFleetType, long)"/>
    public UserProfile CreateNonPlayerUserProfile(string userId, DeployedFleetType fleetType, long locaId) =>
        _userProfileServiceCache.Service?.CreateNonPlayerUserProfile(userId, fleetType, locaId);

    /// <summary>Keeps the power that the player has seen, for the next start.</summary>
    public void UpdatedSerializedPowerValue() => _userProfileServiceCache.Service?.UpdatedSerializedPowerValue();

    /// <summary>Displays show the present power from now on.</summary>
    public void CompleteInitialUpdate()
    {
        if (_userProfileServiceCache.Service is { } service)
            service.InitialUpdateComplete = true;
    }

    /// <summary>Plays on the server where the account began.</summary>
    [NotBuilt] public bool IsLocalUserAtHome() => true;

    /// <inheritdoc cref="IsLocalUserAtHome"/>
    [NotBuilt] public bool IsUserAtHomeServer(UserProfile user) => true;
}
