namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>A tech that moves: an object of the user interface, whose animator hears in "State" whether the player has it.</summary>
public class ForbiddenTechAssetDefinition : AssetDefinition;

/// <summary>The techs that move, by their art id. The others are shown as pictures.</summary>
public class ForbiddenTechsIndex : AssetIndex<ForbiddenTechAssetDefinition>;
