/*
 * Joins progress and timer data with a read-only tier.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface IJob : IProgressData, ITimerData
{
    int Tier { get; }
}
