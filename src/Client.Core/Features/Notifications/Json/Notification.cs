/*
 * Offers setters under the names used in the JSON, each of which passes its value on to a field of
 * the protobuf message.
 */
using Google.Protobuf.WellKnownTypes;

namespace Vantro.OrvexServer.Models;

/// <summary>What a pushed notification sets; its times are Unix seconds.</summary>
public partial class Notification
{
    public string UuidJson
    {
        set => Uuid = value;
    }

    public long created_timestamp
    {
        // Whole seconds only; the nanoseconds stay at 0.
        set => CreatedTimestamp = new Timestamp { Seconds = value };
    }

    public long expiry_timestamp
    {
        set => ExpiryTimestamp = new Timestamp { Seconds = value };
    }

    public NotificationProducerType ProducerTypeJson
    {
        set => ProducerType = value;
    }

    public IncomingFleetParamsJson IncomingFleetParamsJson
    {
        set
        {
            // A null in the JSON leaves IncomingFleetParams as it was instead of clearing it.
            if (value != null)
                IncomingFleetParams = new Types.IncomingFleetParams
                {
                    QuickScanResult = value.QuickScanResult, TargetType = value.TargetType, TargetFleetId = value.TargetFleetId,
                };
        }
    }
}
