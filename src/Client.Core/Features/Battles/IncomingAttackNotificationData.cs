using System;

namespace Vantro.OrvexServer.Models;

/// <summary>An enemy fleet is on its way to one of the player's, with all that the warning shows.</summary>
public class IncomingAttackNotificationData
{
    /// <summary>Fails when something that the warning shows is missing.</summary>
    /// <param name="officerSpec">The captain of another player's fleet.</param>
    /// <param name="factionsData">Whose fleet it is, when it is no player's.</param>
    public IncomingAttackNotificationData(Notification notification, FleetPlayerData? targetedFleet, OfficerSpec? officerSpec, UserProfile? localUserProfile,
        UserProfile? attackerUserData, FactionsData? factionsData)
    {
        if (localUserProfile == null || notification?.IncomingFleetParams?.QuickScanResult is not { } scan)
            throw new ArgumentException("invalid parameters");

        (Notification, TargetedFleet, LocalUserData, AttackerUserData) = (notification, targetedFleet, localUserProfile, attackerUserData);
        bool isComplete;
        if (scan.FleetType == DeployedFleetType.Player)
        {
            (AttackType, AttackerOfficerSpec) = (IncomingAttackType.Player, officerSpec);
            isComplete = officerSpec != null;
        }
        else
        {
            (AttackType, AttackerFactionData, AttackerRefId) = (IncomingAttackType.Faction, factionsData, factionsData?.RefId);
            isComplete = attackerUserData != null && AttackerRefId != null;
        }

        if (!isComplete || targetedFleet == null)
            throw new ArgumentException("failed to find required data");
    }

    public enum IncomingAttackType
    {
        Player, Faction
    }

    public Notification Notification { get; set; }
    public IncomingAttackType AttackType { get; set; }
    public FleetPlayerData? TargetedFleet { get; set; }
    public UserProfile LocalUserData { get; set; }
    public UserProfile? AttackerUserData { get; set; }
    public OfficerSpec? AttackerOfficerSpec { get; set; }
    public FactionsData? AttackerFactionData { get; set; }
    public IdRefs? AttackerRefId { get; set; }
}
