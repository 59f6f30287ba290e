namespace Vantro.Client.Core.Systems;

/// <summary>The game server's services that the map's systems ask. There are none before the login.</summary>
static class MapServices
{
    public static FleetService? Fleets => Get<FleetService>();
    public static StarbaseService? Starbases => Get<StarbaseService>();
    public static GameWorldService? World => Get<GameWorldService>();

    static T? Get<T>() where T : class => Hub.App.Services.GetService<T>();
}
