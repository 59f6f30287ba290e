/*
 * Holds span contexts in two ways: by node id, for whoever knows that id, and on a stack whose top
 * is the innermost active span. Each push needs its own pop, in reverse order.
 */
using System.Collections.Generic;

namespace Vantro.Client.Telemetry;

/// <summary>Spans that others may put theirs below.</summary>
public class TracingContext
{
    readonly Dictionary<TraceNodeId, SpanContext> _nodes = new(16);
    readonly Stack<SpanContext> _globalTraceActiveSpans = new(5);

    /// <summary>
    /// A second span under the same id replaces the first.
    /// </summary>
    public void AddSharedNode(TraceNodeId id, SpanContext ctx) => _nodes[id] = ctx;
    public bool TryGetSharedNode(TraceNodeId id, out SpanContext ctx) => _nodes.TryGetValue(id, out ctx);
    public void RemoveSharedNode(TraceNodeId id) => _nodes.Remove(id);

    public void PushGlobalTraceActiveNode(SpanContext ctx) => _globalTraceActiveSpans.Push(ctx);
    public bool TryGetGlobalTraceActiveNode(out SpanContext ctx) => _globalTraceActiveSpans.TryPeek(out ctx);
    /// <summary>
    /// Does nothing on an empty stack, where Pop would throw.
    /// </summary>
    public void PopGlobalTraceActiveNode() => _globalTraceActiveSpans.TryPop(out _);
}
