#nullable enable
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>How long a ranking counts.</summary>
[NotBuilt]
public enum TournamentTerm
{
    Daily, Weekly, Monthly, All
}
