namespace Vantro.Client.Audio;

public class StarbaseAmbienceExteriorAudioDefinition : AudioDefinition;
