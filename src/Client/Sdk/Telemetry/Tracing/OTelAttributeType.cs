/*
 * Tells how the payload of an OTelAttributeValue is to be read.
 */
namespace Vantro.Client.Telemetry;

public enum OTelAttributeType
{
    String, Bool, Long, Double
}
