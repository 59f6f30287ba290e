using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class ResearchService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public ResearchProject GetOrCreateResearchTreeProject(long projectId) => null;
}
