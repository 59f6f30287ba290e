namespace Vantro.Client.Audio;

public class OfficerAudioDefinition : AudioDefinition;
