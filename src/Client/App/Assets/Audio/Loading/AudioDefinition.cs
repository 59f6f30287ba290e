namespace Vantro.Client.Audio;

/// <summary>Where the sounds of an audio event are. The key is the event's name.</summary>
public class AudioDefinition : AssetDefinition;
