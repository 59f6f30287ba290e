using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Telemetry;

namespace Orvex.LocalServer.Sinks;

/// <summary>A collector of traces in the OpenTelemetry protocol.</summary>
[Route("POST /sdk/traces/v1/traces")]
internal sealed class CollectTraces(Reports reports) : Handler, IPreparing, IReport
{
    public override int LargestBody => Reports.LargestBody;

    public Task Prepare(Call call)
    {
        call.Read(body => reports.Add(TracesData.Parser.ParseFrom(body).ResourceSpans.SelectMany(Spans)));
        return Task.CompletedTask;
    }

    public override Reply Answer(Call call) => Reply.Empty;

    private static IEnumerable<Reports.Report> Spans(ResourceSpans resource)
    {
        foreach (var span in resource.ScopeSpans.SelectMany(scope => scope.Spans))
        {
            var values = new Dictionary<string, object?>
            {
                ["trace"] = span.TraceId.ToBase64(), ["span"] = span.SpanId.ToBase64(), ["parent"] = span.ParentSpanId.ToBase64(),
                ["milliseconds"] = (span.EndTimeUnixNano - span.StartTimeUnixNano) / 1_000_000, ["status"] = span.Status?.Code, ["message"] = span.Status?.Message,
            };
            foreach (var attribute in (resource.Resource?.Attributes ?? []).Concat(span.Attributes))
            {
                values[attribute.Key] = Read(attribute.Value);
            }

            yield return new Reports.Report("span " + span.Name, values);
        }
    }

    private static object? Read(AnyValue? value) => value?.ValueCase switch
    {
        AnyValue.ValueOneofCase.StringValue => value.StringValue,
        AnyValue.ValueOneofCase.BoolValue => value.BoolValue,
        AnyValue.ValueOneofCase.IntValue => value.IntValue,
        AnyValue.ValueOneofCase.DoubleValue => value.DoubleValue,
        _ => null,
    };
}
