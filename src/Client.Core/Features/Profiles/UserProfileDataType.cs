namespace Vantro.OrvexServer.Models;

/// <summary>Who takes part in the game under a profile.</summary>
public enum UserProfileDataType
{
    LocalPlayer, OtherPlayer, Npc, Marauder, ChallengeNpc
}
