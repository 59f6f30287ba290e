using Vantro.Client.Core;
using Vantro.Orvex.NewFlags;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public interface ITournament : INewFlaggable
{
    int Priority { get; }
}
