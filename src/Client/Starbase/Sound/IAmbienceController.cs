namespace Vantro.Orvex.Starbase;

/// <summary>What one side of the station sounds like.</summary>
public interface IAmbienceController
{
    /// <summary>The model has loaded, and with it the places that sound.</summary>
    void Setup();

    void PlayOrStopAll(bool play);
    void UnloadAll();
}
