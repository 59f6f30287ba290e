using System.Collections.Generic;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>The screens' way to what is known of players. It keeps nothing itself: profiles stay the same objects, and fill when the server has answered.</summary>
public class UserProfileManager
{
    /// <summary>The longest name that a player can have.</summary>
    public const int NameCharacterLimit = 18;

    CachedService<UserProfileService> _userProfileServiceCache;

    public static UserProfileManager Instance { get; } = new();

    /// <summary>A request for profiles is under way.</summary>
    public bool IsLoadingUserProfiles => Service?.IsLoadingUserProfiles == true;

    /// <summary>False while displays still count up from the power that the player saw last.</summary>
    public bool InitialUpdateComplete
    {
        get => Service?.InitialUpdateComplete == true;
        set
        {
            if (Service is { } service)
                service.InitialUpdateComplete = value;
        }
    }

    // Null before the login has made the services.
    UserProfileService? Service => _userProfileServiceCache.Service;

    /// <summary>Null before the first sync.</summary>
    public UserProfile? GetLocalUserProfile() => Service?.GetLocalUserProfile();

    /// <summary>There at once, for everybody with an id. Whoever isn't known yet is filled with the next batch.</summary>
    /// <param name="unfetchedName">Shown until then.</param>
    public UserProfile? GetUserProfile(string? userID, string? unfetchedName, bool forceFetch) => Service?.GetUserProfile(userID, unfetchedName, forceFetch);

    /// <summary>Lists a profile for each id, in their order.</summary>
    public List<UserProfile> GetUserProfiles(List<string> userIDs) => Service?.GetUserProfiles(userIDs) ?? [];

    /// <summary>Plays on the server where the account began.</summary>
    public bool IsLocalUserAtHome() => Service?.IsLocalUserAtHomeServer() != false;

    /// <inheritdoc cref="IsLocalUserAtHome"/>
    public bool IsUserAtHomeServer(UserProfile? userProfile) => Service?.IsUserAtHomeServer(userProfile) != false;

    /// <summary>Comes from another server than the local player.</summary>
    public bool IsPlayerAServerRival(UserProfile? otherPlayer)
    {
        if (otherPlayer == null)
        {
            Debug.LogErrorFormat("{0}:: Invalid other player profile specified, cannot determine if rival!", GetType().FullName);
            return false;
        }

        if (GetLocalUserProfile() is { } local)
            return local.GameworldId != otherPlayer.GameworldId;

        Debug.LogErrorFormat("{0}:: Unable to get local user profile to determine if player is a rival or not!", GetType().FullName);
        return false;
    }

    /// <summary>A new one each time, for a fleet that belongs to no player.</summary>
    /// <param name="locaId">The text that names it.</param>
    public UserProfile? CreateNonPlayerUserProfile(string userId, DeployedFleetType fleetType, long locaId) => Service?.CreateNonPlayerUserProfile(userId, fleetType, locaId);

    /// <inheritdoc cref="CreateNonPlayerUserProfile(string, DeployedFleetType, long)"/>
    public UserProfile? CreateNonPlayerUserProfile(string userId, BattleType battleType, long locaId) => Service?.CreateNonPlayerUserProfile(userId, battleType, locaId);

    /// <summary>Keeps the power that the player has seen, for the next start.</summary>
    public void UpdatedSerializedPowerValue() => Service?.UpdatedSerializedPowerValue();

    /// <summary>The player wears it from now on. Callers hear its id.</summary>
    public void EquipCosmetic(Cosmetic cosmetic, CallbackContainer<long> callbackContainer) => Service?.EquipCosmetic(cosmetic, callbackContainer);

    public void UneqipCosmetic(Cosmetic cosmetic, CallbackContainer<long> callbackContainer) => Service?.UnequipCosmetic(cosmetic, callbackContainer);

    /// <summary>Puts it on something of the player's, such as a ship.</summary>
    public void ApplyCosmetic(long cosmeticId, long targetId, CallbackContainer<long> callbackContainer) => Service?.ApplyCosmetic(cosmeticId, targetId, callbackContainer);

    /// <summary>Callers hear the slot.</summary>
    public void RemoveCosmetic(int cosmeticSlot, long targetId, CallbackContainer<int> callbackContainer) => Service?.RemoveCosmetic(cosmeticSlot, targetId, callbackContainer);
}
