namespace Vantro.Client.Core;

public static partial class Hub
{
    [HubService] public static ResearchManager ResearchManager { get => Late.Of(field); private set; }
}
