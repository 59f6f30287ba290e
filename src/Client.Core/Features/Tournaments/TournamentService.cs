using Vantro.Client.Core;
using Vantro.Networking.Core;

namespace Vantro.OrvexPlatform.Services;

/// <summary>The events that the platform runs.</summary>
public class TournamentService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>Whether two servers are at war.</summary>
    [NotBuilt] public bool IsServerClashEventActive() => false;
}
