using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface ITournament
{
    int Priority { get; }
}
