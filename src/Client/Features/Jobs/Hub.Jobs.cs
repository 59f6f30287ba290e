using Vantro.Orvex.Jobs;

namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static JobsManager JobsManager { get; private set; }
}
