/*
 * Exposes read-only flags on how a service parses and whether it runs.
 */
namespace Vantro.Networking.Core;

public interface IGSService
{
    bool IncrementalJsonParsing { get; }
    bool IsStopped { get; }
    bool IsApplicationPaused { get; }
}
