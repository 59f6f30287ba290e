namespace Vantro.Client.Audio;

/// <summary>The station from outside.</summary>
public class StarbaseAmbienceExteriorAudioIndex : AudioIndex<StarbaseAmbienceExteriorAudioDefinition>;
