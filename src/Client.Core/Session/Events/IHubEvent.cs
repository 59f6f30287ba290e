namespace Vantro.OrvexServer.Events;

/// <summary>What can be done with any <see cref="HubEvent"/>, whatever it tells.</summary>
public interface IHubEvent
{
    int Count { get; }

    /// <summary>Components of scenes leave, services stay.</summary>
    void ForgetScenes();
}
