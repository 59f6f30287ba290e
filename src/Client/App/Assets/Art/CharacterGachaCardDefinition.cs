using Vantro.Client.AssetLookup;

public class CharacterGachaCardDefinition : AssetDefinition;
