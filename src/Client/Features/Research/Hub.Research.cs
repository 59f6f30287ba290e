using Vantro.Orvex.Research;

namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static ResearchManager ResearchManager { get; private set; } = null!;
}
