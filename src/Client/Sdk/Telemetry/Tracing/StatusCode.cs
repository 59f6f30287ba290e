/*
 * Grades how a span ended; Unset is 0, so a default SpanStatus has it.
 */
namespace Vantro.Client.Telemetry;

public enum StatusCode
{
    Unset, Ok, Error
}
