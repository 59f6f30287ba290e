/*
 * Forms the key of a shared node together with a number, so equal numbers of different types don't
 * clash.
 */
namespace Vantro.Client.Telemetry;

public enum TraceNodeType
{
    WaitingHttpCallback
}
