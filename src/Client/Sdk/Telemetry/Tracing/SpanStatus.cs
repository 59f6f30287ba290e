/*
 * Pairs a span's outcome with an optional message, null unless given.
 */
namespace Vantro.Client.Telemetry;

public readonly record struct SpanStatus(StatusCode Code, string? OptErrorMessage = null);
