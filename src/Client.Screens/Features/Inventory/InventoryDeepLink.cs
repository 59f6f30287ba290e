namespace Vantro.Client.DeepLinking;

/// <summary>Leads to a tab of the inventory, by its name.</summary>
public class InventoryDeepLink : StringParameterDeepLink
{
    public override ValidationResult Validate(object? parameter) => Check<string>(parameter, static tab => Hub.InventoryManager.TryGetTabForName(tab, out _), SectionID.InventoryList);
}
