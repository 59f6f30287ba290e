namespace Vantro.Orvex.HailingFrequencies;

/// <summary>A greeting as it is seen above its ship: an object of the user interface that moves by itself.</summary>
public class HailingFrequencyAssetDefinition : AssetDefinition;

/// <summary>How greetings look, by their art id.</summary>
public class HailingFrequenciesIndex : AssetIndex<HailingFrequencyAssetDefinition>;
