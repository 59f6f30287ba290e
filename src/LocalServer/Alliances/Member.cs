using System;

namespace Orvex.LocalServer.Alliances;

/// <param name="Rank">An id of alliance_rank_specs.xml.</param>
/// <param name="Points">What the member has earned for the alliance since it reached its level.</param>
internal sealed record Member(string Player, long Alliance, long Rank, DateTime Joined, long Points, DateTime Seen);
