#if DEBUG
using Vantro.Client.Tools;

namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static DeveloperNotices DeveloperNotices { get; private set; } = null!;
}
#endif
