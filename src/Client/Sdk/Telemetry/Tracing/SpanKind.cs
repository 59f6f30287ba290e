/*
 * Tells an exporter the role of a span; a default value is Unspecified.
 */
namespace Vantro.Client.Telemetry;

public enum SpanKind
{
    Unspecified, Internal, Server, Client, Producer, Consumer
}
