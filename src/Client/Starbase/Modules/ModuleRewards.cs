using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>What a module's new level has brought, ready to be shown.</summary>
public static class ModuleRewards
{
    static readonly LocaleTextContext _moduleTitleUppercaseContext = new("starbase_module_{0}", "starbase_modules");

    /// <param name="look">Each level gets a copy, as several may be collected before the player has seen the first.</param>
    /// <returns>Null when there is nothing to show.</returns>
    public static GenericRewardContext? Of(ModuleData module, GenericRewardContext? look)
    {
        List<InventoryItem> visible = [];
        InventoryItem.GetItemsExcludingFilter(module.CurrentLevelData?.Rewards ?? [], ShowInInventoryRule.Hidden, ref visible);
        if (look == null || visible.Count == 0)
            return null;

        visible.ForEach(static reward => reward.IsRewardOrShopItem = true);
        var shown = EngineObject.Instantiate(look);
        shown.SetRewardItems(visible);
        Fill(shown.TitleContext, new LocaleTextContext(_moduleTitleUppercaseContext) { IdentifierParameters = [module.ModuleID] });
        Fill(shown.DescriptionContext, module.CurrentLevel);
        shown.ResetClaimState();
        if (Hub.AssetBundles.AssetLookup.FindDefinition<ModuleDefinition>(module.ModuleID) != null)
            shown.Source = new ModuleAssetViewerConfig(module.ModuleID, module.CurrentLevel);
        return shown;
    }

    static void Fill(LocaleTextContext text, object parameter) => (text.ForceLocalizeParams, text.TextParameters) = (true, [parameter]);
}
