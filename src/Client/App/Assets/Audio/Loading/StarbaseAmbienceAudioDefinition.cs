namespace Vantro.Client.Audio;

public class StarbaseAmbienceAudioDefinition : AudioDefinition;
