namespace Vantro.Client.Audio;

/// <summary>The halls of the station.</summary>
public class StarbaseAmbienceAudioIndex : AudioIndex<StarbaseAmbienceAudioDefinition>;
