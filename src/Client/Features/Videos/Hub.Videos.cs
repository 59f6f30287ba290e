namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static VideoPlayerManager VideoPlayerManager { get => Late.Of(field); private set; }
}
