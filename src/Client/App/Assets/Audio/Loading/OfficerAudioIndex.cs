namespace Vantro.Client.Audio;

/// <summary>What officers say.</summary>
public class OfficerAudioIndex : AudioIndex<OfficerAudioDefinition>;
