using Vantro.Client.AssetLookup;

/// <summary>What abilities of officers look like beyond their signs, by the ability's art id.</summary>
public class OfficerAbilityIndex : AssetIndex<OfficerAbilityDefinition>;

public class OfficerAbilityDefinition : AssetDefinition;
