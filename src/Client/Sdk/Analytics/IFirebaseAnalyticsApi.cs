namespace Halvane;

/// <summary>What the game can ask of the second collector of analytics: nothing, as the package works by itself.</summary>
public interface IFirebaseAnalyticsApi;
