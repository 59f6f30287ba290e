using System;
using System.Collections.Generic;
using Google.Protobuf;
using Vantro.Client.Telemetry.Otlp;
using Resource = Vantro.Client.Telemetry.Otlp.Resource;

namespace Vantro.Client.Telemetry;

/// <summary>Writes spans down as messages while they are under way, and hands on those that have ended.</summary>
public class ProtobufTraceExporter(ProtobufTraceTransport transport, ProtobufTraceTreePool pool) : TraceExporter
{
    readonly Dictionary<ulong, SpanData> _incomplete = new();
    readonly byte[] _idBuffer = new byte[TraceId.Length];

    readonly record struct SpanData(Resource Resource, InstrumentationScope Scope, Span Span);

    public override void StartSpan(in OTelResource resource, in OTelInstrumentationScope scope, in SpanStartData startData)
    {
        var ofResource = pool.GetResource();
        foreach (var attribute in resource.DynamicAttributes)
            ofResource.Attributes.Add(Write(attribute));

        var ofScope = pool.GetInstrumentationScope();
        ofScope.Name = scope.Name;
        ofScope.Version = scope.OptVersion ?? "";

        var span = pool.GetSpan();
        span.Name = startData.Name;
        span.Kind = (Span.Types.SpanKind)startData.Kind;
        startData.TraceId.CopyTo(_idBuffer);
        span.TraceId = ByteString.CopyFrom(_idBuffer);
        span.SpanId = Write(startData.SpanId);
        if (startData.ParentSpanId.IsValid)
            span.ParentSpanId = Write(startData.ParentSpanId);
        span.StartTimeUnixNano = startData.StartTimestampUnixNano;
        _incomplete[startData.SpanId.AsUlong] = new SpanData(ofResource, ofScope, span);
    }

    public override void AddSpanAttribute(SpanId spanId, in OTelAttribute attribute)
    {
        if (_incomplete.TryGetValue(spanId.AsUlong, out var data))
            data.Span.Attributes.Add(Write(attribute));
    }

    public override void EndSpan(SpanId spanId, ulong endTimestamp, in SpanStatus status)
    {
        if (!_incomplete.Remove(spanId.AsUlong, out var data))
            return;

        data.Span.EndTimeUnixNano = endTimestamp;
        data.Span.Status.Message = SecretMask.Apply(status.OptErrorMessage) ?? "";
        data.Span.Status.Code = (Status.Types.StatusCode)status.Code;
        transport.Enqueue(data.Resource, data.Scope, data.Span);
    }

    ByteString Write(SpanId id)
    {
        id.CopyTo(_idBuffer);
        return ByteString.CopyFrom(_idBuffer, 0, SpanId.Length);
    }

    KeyValue Write(OTelAttribute attribute)
    {
        var written = pool.GetAttribute();
        written.Key = attribute.Key;
        switch (attribute.Value.Type)
        {
            case OTelAttributeType.String:
                written.Value.StringValue = SecretMask.Apply(attribute.Value.StringValue) ?? "";
                break;
            case OTelAttributeType.Bool:
                written.Value.BoolValue = attribute.Value.BoolValue;
                break;
            case OTelAttributeType.Long:
                written.Value.IntValue = attribute.Value.LongValue;
                break;
            case OTelAttributeType.Double:
                written.Value.DoubleValue = attribute.Value.DoubleValue;
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(attribute));
        }

        return written;
    }
}
