/*
 * Answers null for the hailing configuration and does nothing when asked to send a hail, so
 * callers must handle null.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class HailingFrequenciesService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public HailingFrequenciesConfig GetHailingFrequenciesConfig() => null;

    [NotBuilt]
    public void SendHailingFrequency(long fleetId, long hailingFrequencyId)
    {
    }
}
