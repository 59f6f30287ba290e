/// <summary>
/// Types the entries of MusicIndex and adds no data to AssetDefinition.
/// </summary>
public class MusicDefinition : AssetDefinition;
