namespace Vantro.Client.Audio;

/// <summary>What places on the map sound like.</summary>
public class EnvironmentAudioIndex : AudioIndex<EnvironmentAudioDefinition>;
