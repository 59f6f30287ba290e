/*
 * Makes tracers that share one resource, exporter and id generator.
 */
using System;

namespace Vantro.Client.Telemetry;

public class TracerProvider(OTelResource resource, TraceExporter exporter, int randomSeed)
{
    /// <summary>
    /// The same seed gives the same ids again, provided that the spans start in the same order.
    /// </summary>
    readonly Random _generator = new(randomSeed);

    /// <summary>
    /// Seeds from a new Guid, so that runs don't repeat each other's ids.
    /// </summary>
    public TracerProvider(OTelResource resource, TraceExporter exporter) : this(resource, exporter, Guid.NewGuid().GetHashCode())
    {
    }

    /// <summary>All tracers draw their ids from one generator.</summary>
    public Tracer CreateTracer(OTelInstrumentationScope scope) => new(resource, exporter, scope, _generator);
}
