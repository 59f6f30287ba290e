/*
 * Converts the JSON record of a scanned fleet into its message.
 */
namespace Vantro.OrvexServer.Models
{
    public partial class QuickScanFleetDataJSON
    {
        public QuickScanFleetData ToMessage()
        {
            var message = new QuickScanFleetData { TargetId = TargetId ?? "", FactionId = FactionId, FleetType = FleetType, IdRefs = IdRefs };
            // Without officers the length is null, the comparison is false and the loop does not
            // run.
            for (int seat = 0; seat < BridgeOfficerJson?.Length; seat++)
            {
                // Empty seats are skipped but keep their number: officers in seats 0 and 2 are
                // stored under 0 and 2, and 1 stays absent.
                if (BridgeOfficerJson[seat] is { } officer)
                    message.BridgeOfficers[seat] = new QuickScanFleetData.Types.FleetCrewData { OfficerId = officer.ID, Level = officer.Level, Rank = officer.Rank };
            }
            if (ShipLevels != null)
                message.ShipLevels.Add(ShipLevels);
            return message;
        }
    }
}
