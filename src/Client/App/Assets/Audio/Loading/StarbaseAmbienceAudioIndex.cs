namespace Vantro.Client.Audio;

/// <summary>What is heard in the halls of the station.</summary>
public class StarbaseAmbienceAudioIndex : AudioIndex<StarbaseAmbienceAudioDefinition>;
