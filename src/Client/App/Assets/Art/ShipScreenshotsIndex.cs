using Vantro.Client.AssetLookup;

/// <summary>Large pictures of ships.</summary>
public class ShipScreenshotsIndex : AssetIndex<ShipScreenshotDefinition>;

public class ShipScreenshotDefinition : AssetDefinition;
