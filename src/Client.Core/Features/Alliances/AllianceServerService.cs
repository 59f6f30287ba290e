using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class AllianceServerService(ServerContext ctx) : GSService(ctx)
{
    readonly AllianceEventContainer _eventContainer = new();

    [NotBuilt] public AllianceProfile GetAllianceProfile(long allianceId) => null;

    [NotBuilt]
    public bool TryGetLocalAllianceProfile(out AllianceProfile profile)
    {
        profile = null;
        return false;
    }

    [NotBuilt]
    public void RequestJobHelp(string jobId, CallbackContainer<string> callbacks)
    {
    }

    [NotBuilt]
    public void EnqueueAllianceProfileRequest(long allianceId)
    {
    }

    protected override void Reset(ServerContext ctx)
    {
        base.Reset(ctx);
        _eventContainer.Clear();
    }

    protected override void Tick() => _eventContainer.FireEvents(TryGetLocalAllianceProfile(out var profile) ? profile : null);
}
