using Vantro.Client.AssetLookup;

public class MusicDefinition : AssetDefinition;
