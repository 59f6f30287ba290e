/*
 * Holds the process-wide tracing pipeline and its state. Enable builds the client, pool, transport
 * and exporter, and spans are cached from then on; EnableTransport supplies the collector and
 * allows sending; Update then drives transport and client; Disable takes it all down again.
 * Tracers keep working across these steps, because TracerProvider holds one wrapper and one
 * attribute list, whose contents change while the objects stay. Enable, EnableTransport and
 * SetNetworkConfig throw in the wrong state, while Disable can be repeated.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Telemetry;

/// <summary>Turns the tracing of the whole process on and off. Tracers and open spans survive that.</summary>
public static class RumSdkController
{
    static readonly OTelAttribute[] DefaultResourceAttributes =
    [
        OTelAttribute.String("telemetry.sdk.name", "vantro.engine.rum"),
        OTelAttribute.String("telemetry.sdk.version", "0.0.1"),
        OTelAttribute.String("telemetry.sdk.language", "dotnet"),
        OTelAttribute.String("service.name", "client"),
        OTelAttribute.String("zelk.client.build_preset", "RELEASE")
    ];

    /// <summary>
    /// Static fields are initialised in the order they stand, so this, the wrapper and the list
    /// must stay above TracerProvider, which takes them.
    /// </summary>
    static readonly NoOpTraceExporter NoOpExporter = new();
    static readonly RumTraceExporter TraceExporterWrapper = new(NoOpExporter);
    /// <summary>
    /// TracerProvider's resource holds this same list, so it is changed in place and never
    /// replaced.
    /// </summary>
    static readonly List<OTelAttribute> ResourceAttributes = new(16);

    static ProtobufTraceTransport? _optTransport;
    static VantroHttpClient? _optHttpClient;

    public static TracerProvider TracerProvider { get; } = new(new OTelResource(ResourceAttributes), TraceExporterWrapper);
    public static TracingContext TracingContext { get; } = new();
    public static RumSdkState State { get; private set; }

    public static void Enable()
    {
        Require(RumSdkState.Disabled);
        ResourceAttributes.AddRange(DefaultResourceAttributes);
        // The sender's own requests are not traced, and its owner steps it.
        _optHttpClient = new VantroHttpClient(HttpClientConfig.Default with
        {
            AllowMetrics = false,
            AllowEtags = false,
            CompressionConfig = new HttpClientCompressionConfig { IsEnabled = true, MinBodySizeForCompression = 1024 }
        }, null, null);
        // Exporter and transport get the same pool, so that messages the transport gives back can
        // serve new spans.
        var pool = new ProtobufTraceTreePool();
        _optTransport = new ProtobufTraceTransport(pool, _optHttpClient);
        TraceExporterWrapper.ReplaceExporter(new ProtobufTraceExporter(_optTransport, pool));
        State = RumSdkState.EnabledWaitingTransport;
    }

    public static void EnableTransport(TraceTransportNetworkConfig config)
    {
        Require(RumSdkState.EnabledWaitingTransport);
        if (_optTransport is { } transport)
        {
            // This also fills the transport's timer, so cached spans leave on the first Update.
            transport.SetNetworkConfig(config);
            transport.OnTransportErrorsThresholdReached += Disable;
        }

        State = RumSdkState.Enabled;
    }

    public static void SetNetworkConfig(TraceTransportNetworkConfig config)
    {
        Require(RumSdkState.Enabled);
        _optTransport?.SetNetworkConfig(config);
    }

    public static void Update(float dt)
    {
        // While the transport waits for its config, spans stay cached and no time is counted.
        if (State != RumSdkState.Enabled)
            return;

        _optTransport?.Update(dt);
        // An answer may have been one failure too many.
        _optHttpClient?.TickController();
    }

    public static void Disable()
    {
        if (State == RumSdkState.Disabled)
            return;

        // Set first, so that a call coming back in during the teardown returns at once.
        State = RumSdkState.Disabled;
        ResourceAttributes.Clear();
        // Swapped before the transport is disposed, so that no new span reaches it afterwards.
        TraceExporterWrapper.ReplaceExporter(NoOpExporter);
        if (_optTransport is { } transport)
        {
            transport.OnTransportErrorsThresholdReached -= Disable;
            // Goes before the client, since disposing the transport resets that client.
            transport.Dispose();
        }

        _optHttpClient?.Dispose();
        (_optTransport, _optHttpClient) = (null, null);
    }

    /// <summary>Another value for a key that is there already stands beside the first.</summary>
    public static void AddAppAttribute(OTelAttribute attribute)
    {
        // Ignored while disabled, so that Enable starts from the list that Disable emptied.
        if (State != RumSdkState.Disabled)
            ResourceAttributes.Add(attribute);
    }

    public static void AddAppAttribute(string key, string value) => AddAppAttribute(OTelAttribute.String(key, value));
    public static void AddAppAttribute(string key, bool value) => AddAppAttribute(OTelAttribute.Bool(key, value));
    public static void AddAppAttribute(string key, long value) => AddAppAttribute(OTelAttribute.Long(key, value));
    public static void AddAppAttribute(string key, double value) => AddAppAttribute(OTelAttribute.Double(key, value));

    public static void SetAppAttribute(OTelAttribute attribute)
    {
        // Replaces the first entry with this key. While disabled the list is empty, so the call
        // ends in AddAppAttribute, which ignores it.
        var place = ResourceAttributes.FindIndex(known => known.Key == attribute.Key);
        if (place < 0)
            AddAppAttribute(attribute);
        else
            ResourceAttributes[place] = attribute;
    }

    public static void SetAppAttribute(string key, string value) => SetAppAttribute(OTelAttribute.String(key, value));
    public static void SetAppAttribute(string key, bool value) => SetAppAttribute(OTelAttribute.Bool(key, value));
    public static void SetAppAttribute(string key, long value) => SetAppAttribute(OTelAttribute.Long(key, value));
    public static void SetAppAttribute(string key, double value) => SetAppAttribute(OTelAttribute.Double(key, value));

    static void Require(RumSdkState state)
    {
        if (State != state)
            throw new InvalidOperationException($"Tracing is {State}, not {state}.");
    }
}
