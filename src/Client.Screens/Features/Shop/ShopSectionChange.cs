namespace Vantro.Orvex.SectionChange;

/// <summary>Leads to one category of the shop.</summary>
public class ShopSectionChange : SectionChangeAction
{
    [Stored] ShopCategory _shopCategory;
    [Stored] CurrencyType _currencyType;

    public override void Execute(object context) =>
        ChangeTo(SectionID, new BundleGroupConfig(_shopCategory, _currencyType, _shopCategory == ShopCategory.Chests));

    protected override bool CanExecuteInternal(object context) => SectionID is SectionID.Shop_List or SectionID.Shop_Refining_List;
}
