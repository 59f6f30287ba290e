#nullable enable
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>Who takes part in an event.</summary>
[NotBuilt]
public enum TournamentSource
{
    Solo, Alliance, Server
}
