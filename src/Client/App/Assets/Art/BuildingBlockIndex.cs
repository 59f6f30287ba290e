/// <summary>The blocks that a starbase is built of.</summary>
public class BuildingBlockIndex : AssetIndex<BuildingBlockDefinition>;

public class BuildingBlockDefinition : AssetDefinition;
