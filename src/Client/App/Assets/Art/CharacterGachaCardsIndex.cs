namespace Orvex.AssetBundles.Editor;

/// <summary>The cards on which won officers appear.</summary>
public class CharacterGachaCardsIndex : AssetIndex<CharacterGachaCardDefinition>;
