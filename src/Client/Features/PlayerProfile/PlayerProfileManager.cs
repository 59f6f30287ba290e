using Vantro.Client.Core;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>Opens the page of a player.</summary>
[NotBuilt]
public class PlayerProfileManager
{
    public static PlayerProfileManager Instance { get; } = new();

    public void ShowPlayerProfile(string userId)
    {
    }
}
