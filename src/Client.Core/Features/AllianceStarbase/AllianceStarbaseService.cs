using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class AllianceStarbaseService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public ModuleData GetModuleData(int moduleId) => null;
    [NotBuilt] public StarbaseState AllianceStarbaseState => StarbaseState.IDLE;
}
