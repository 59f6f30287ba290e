#if DEBUG

namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static DeveloperNotices DeveloperNotices { get => Late.Of(field); private set; }
}
#endif
