/*
 * Answers every query about wave defense with nothing: no current data, a system id of -1, and a
 * lookup that fails with null data whatever the id.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class WaveDefenseService(ServerContext ctx) : GSService(ctx)
{
    public WaveDefenseData CurrentWaveDefense => null;
    public long CurrentWaveDefenseSystemId => -1;

    public bool TryGetWaveDefenseData(long waveDefenseId, out WaveDefenseData waveDefenseData)
    {
        waveDefenseData = null;
        return false;
    }
}
