using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Rewards;

public sealed class RewardContainerViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var resources = OrvexApp.Service<ResourcesService>();
        (long Id, long Amount)[][] crates = [[(2, 300), (304, 1)], [(2, 1000), (3, 400), (4, 40)], [(1, 25), (305, 1), (311, 1)]];
        return new Crates(crates.Select(crate => crate.Select(gain => new InventoryItem(new ResourceData(resources.GetResourceSpec(gain.Id), gain.Amount), false)).ToList()).ToList());
    }

    sealed class Crates : IRewardContainer
    {
        InternalRewardContainer _crates = new(0, 0, null);

        public Crates(List<List<InventoryItem>> crates) => _crates.SetAllItemsList(crates);

        public List<InventoryItem>? CurrentItemsList => _crates.CurrentItemsList;
        public List<InventoryItem> CurrentItemsListSorted => _crates.CurrentItemsListSorted;
        public List<List<InventoryItem>> AllItemsList => _crates.AllItemsList;

        public void FlattenList()
        {
            _crates.FlattenList(false);
            _crates.SetCurrentItemList([.. _crates.FlattenedItemsList]);
        }

        public bool PopList(ref List<InventoryItem>? list)
        {
            _crates.PopList(ref list, false);
            return list != null;
        }
    }
}
