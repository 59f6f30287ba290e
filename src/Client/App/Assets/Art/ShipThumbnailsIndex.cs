/// <summary>Small pictures of ships, by the art id of the hull.</summary>
public class ShipThumbnailsIndex : AssetIndex<ShipThumbnailDefinition>;

public class ShipThumbnailDefinition : AssetDefinition;
