/*
 * Builds the protobuf message of a deployed fleet from its JSON record, in a single constructor.
 * Plain values are carried over, dates go through ProtobufTime, and the address and the warp data
 * are cloned. The collections are filled last, by adding to those that the message already owns.
 */
using System;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.OrvexServer.Models
{
    public partial class DeployedFleet
    {
        /// <summary>Buffs, counters and ships are those of the JSON record, not copies.</summary>
        public DeployedFleet(DeployedFleetJSON deployedFleetJson) : this()
        {
            // A protobuf string field throws when it is set to null, so a missing id becomes the
            // empty text.
            Uid = deployedFleetJson.Uid ?? "";
            State = deployedFleetJson.State;
            CourseId = deployedFleetJson.CourseId;
            NodeId = deployedFleetJson.NodeId;
            // Cloned, so that later changes to the address in the record do not reach this
            // message; a missing address stays null.
            NodeAddress = deployedFleetJson.NodeAddress?.Clone();
            FleetType = deployedFleetJson.FleetType;
            FleetId = deployedFleetJson.FleetId;
            PursuedByNum = deployedFleetJson.PursuedByNum;
            PursuitTargetId = deployedFleetJson.PursuitTargetId;
            IsActive = deployedFleetJson.IsActive;
            WarpTime = ProtobufTime.From(deployedFleetJson.WarpDateTime);
            WarpData = deployedFleetJson.WarpData?.Clone();
            LatestCourseVectorX = deployedFleetJson.LatestCourseVectorX;
            LatestCourseVectorY = deployedFleetJson.LatestCourseVectorY;
            LastUpdateTime = ProtobufTime.From(deployedFleetJson.LastUpdateDateTime);
            // The message has no null for these plain fields: a missing opponent reads as 0, and a
            // missing outcome as not won.
            BattleOpponentFleetId = deployedFleetJson.ClientBattleOpponentFleetId ?? 0;
            BattleWon = deployedFleetJson.ClientBattleWon ?? false;
            BattleStartTime = ProtobufTime.From(deployedFleetJson.BattleStartDateTime);
            ArmadaAttackId = deployedFleetJson.ArmadaAttackId;

            // Adding a null collection to a protobuf one throws, so the eight from here to
            // ShipLevels must be present in the record.
            Attributes.Add(deployedFleetJson.Attributes);
            Stats.Add(deployedFleetJson.Stats);
            ActiveBuffs.Add(deployedFleetJson.FleetActiveBuffs);
            DeployedShips.Add(deployedFleetJson.Ships);
            ShipIds.Add(deployedFleetJson.ShipIds);
            HullIds.Add(deployedFleetJson.HullIds);
            ShipTiers.Add(deployedFleetJson.ShipTiers);
            ShipLevels.Add(deployedFleetJson.ShipLevels);
            // This collection and the three after it may be missing from the record; the message
            // then keeps its own empty one.
            if (deployedFleetJson.ShipCosmetics != null)
                ShipCosmetics.Add(deployedFleetJson.ShipCosmetics);
            if (deployedFleetJson.StatusEffects != null)
                StatusEffects.Add(deployedFleetJson.StatusEffects);
            if (deployedFleetJson.StatusCounters != null)
                StatusCounters.Add(deployedFleetJson.StatusCounters);
            if (deployedFleetJson.DetectedByAllianceIDs != null)
                DetectedByAllianceIds.Add(deployedFleetJson.DetectedByAllianceIDs);
        }
    }
}
