/// <summary>
/// Types the entries of CharacterGachaCardsIndex, adding nothing to what AssetDefinition holds.
/// </summary>
public class CharacterGachaCardDefinition : AssetDefinition;
