/*
 * Carries a started span's context and exporter, so that its holder can add attributes and then
 * end it. Attributes go to the exporter at once, by span id; ending stamps the present time and
 * closes this value to further calls.
 */
namespace Vantro.Client.Telemetry;

/// <summary>A span under way. It ends once; a copy doesn't know that, but the exporter does.</summary>
public struct SpanAccessor(TraceExporter exporter, SpanContext context)
{
    /// <summary>
    /// Call End on a variable, not on a readonly field: there the flag would be set on a temporary
    /// copy and be lost.
    /// </summary>
    bool _exported;

    public readonly SpanContext Context => context;

    public readonly void AddAttribute(in OTelAttribute attribute)
    {
        if (!_exported)
            exporter.AddSpanAttribute(context.SpanId, attribute);
    }

    public readonly void AddAttribute(string key, string value) => AddAttribute(OTelAttribute.String(key, value));
    public readonly void AddAttribute(string key, bool value) => AddAttribute(OTelAttribute.Bool(key, value));
    public readonly void AddAttribute(string key, long value) => AddAttribute(OTelAttribute.Long(key, value));

    /// <summary>What one vendor's collector groups spans by.</summary>
    public readonly void AddDataDogAttributes(string operation, string resource, string type)
    {
        AddAttribute("operation.name", operation);
        AddAttribute("resource.name", resource);
        AddAttribute("span.type", type);
    }

    /// <summary>
    /// The default status has the code Unset and no message.
    /// </summary>
    public void End() => End(default);
    public void EndSuccessfully() => End(new SpanStatus(StatusCode.Ok));
    public void EndWithError(string? optMessage) => End(new SpanStatus(StatusCode.Error, optMessage));

    public void End(SpanStatus status)
    {
        if (_exported)
            return;

        exporter.EndSpan(context.SpanId, UnixTimestamp.NanoSeconds(), status);
        _exported = true;
    }
}
