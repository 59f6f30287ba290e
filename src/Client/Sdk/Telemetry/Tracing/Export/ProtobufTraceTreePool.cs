/*
 * Recycles the protobuf messages of a trace tree so that steady tracing allocates little. The Get
 * methods pop a message or make a new one; the TakeBack methods wipe a message and push it.
 * TakeBackAllResourceSpans takes a whole tree apart, from resources through scopes to spans and
 * their attributes. Whoever gives a message back must do so once and not use it afterwards, since
 * the next Get may hand it out again.
 */
using System.Collections.Generic;
using Google.Protobuf.Collections;
using Vantro.Client.Telemetry.Otlp;
using Resource = Vantro.Client.Telemetry.Otlp.Resource;

namespace Vantro.Client.Telemetry;

/// <summary>The messages of traces for another use. They come back empty.</summary>
public class ProtobufTraceTreePool
{
    /// <summary>
    /// The numbers are starting capacities, not limits.
    /// </summary>
    readonly Stack<ResourceSpans> _resourceSpans = new(4);
    readonly Stack<ScopeSpans> _scopeSpans = new(4);
    readonly Stack<Resource> _resources = new(4);
    readonly Stack<InstrumentationScope> _scopes = new(4);
    readonly Stack<Span> _spans = new(32);
    readonly Stack<KeyValue> _attributes = new(128);

    public ResourceSpans GetResourceSpans() => _resourceSpans.TryPop(out var pooled) ? pooled : new ResourceSpans();
    public ScopeSpans GetScopeSpans() => _scopeSpans.TryPop(out var pooled) ? pooled : new ScopeSpans();
    public Resource GetResource() => _resources.TryPop(out var pooled) ? pooled : new Resource();
    public InstrumentationScope GetInstrumentationScope() => _scopes.TryPop(out var pooled) ? pooled : new InstrumentationScope();
    /// <summary>
    /// Status is filled in here and kept over reuse, because TakeBackSpan writes into it without a
    /// null check.
    /// </summary>
    public Span GetSpan() => _spans.TryPop(out var pooled) ? pooled : new Span { Status = new Status() };
    public KeyValue GetAttribute() => _attributes.TryPop(out var pooled) ? pooled : new KeyValue { Value = new AnyValue() };

    public void TakeBackResource(Resource resource)
    {
        TakeBackAttributes(resource.Attributes);
        _resources.Push(resource);
    }

    public void TakeBackScope(InstrumentationScope scope)
    {
        // Generated string setters throw on null, so empty text stands for unset.
        scope.Name = scope.Version = "";
        _scopes.Push(scope);
    }

    public void TakeBackSpan(Span span)
    {
        TakeBackAttributes(span.Attributes);
        span.Name = span.Status.Message = "";
        span.Kind = Span.Types.SpanKind.Unspecified;
        span.Status.Code = Status.Types.StatusCode.Unset;
        span.TraceId = span.SpanId = span.ParentSpanId = Google.Protobuf.ByteString.Empty;
        span.StartTimeUnixNano = span.EndTimeUnixNano = 0;
        _spans.Push(span);
    }

    public void TakeBackAllResourceSpans(RepeatedField<ResourceSpans> all)
    {
        foreach (var ofResource in all)
        {
            if (ofResource.Resource is { } resource)
                TakeBackResource(resource);
            foreach (var ofScope in ofResource.ScopeSpans)
            {
                if (ofScope.Scope is { } scope)
                    TakeBackScope(scope);
                foreach (var span in ofScope.Spans)
                    TakeBackSpan(span);
                // The wrapper lets go of its scope and spans before it is pooled, else its next
                // user would get messages that others hold too.
                ofScope.Scope = null;
                ofScope.Spans.Clear();
                _scopeSpans.Push(ofScope);
            }

            ofResource.Resource = null;
            ofResource.ScopeSpans.Clear();
            _resourceSpans.Push(ofResource);
        }

        all.Clear();
    }

    void TakeBackAttributes(RepeatedField<KeyValue> attributes)
    {
        foreach (var attribute in attributes)
        {
            attribute.Key = "";
            // Clears the oneof, so a value that was a text carries nothing over when it next
            // becomes a number.
            attribute.Value.ClearValue();
            _attributes.Push(attribute);
        }

        attributes.Clear();
    }
}
