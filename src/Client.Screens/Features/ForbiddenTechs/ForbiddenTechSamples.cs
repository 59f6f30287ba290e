using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

public class ForbiddenTechManagementViewControllerSample : ScreenSample
{
    public override object Make() => ForbiddenTechManager.Instance.GetManagementSectionContext(LocalPlayer.SelectedFleet);
}

public class ForbiddenTechShowcaseViewControllerSample : ScreenSample
{
    const long StubbornClock = 812;
    const long OddScrews = 421;

    /// <summary>Makes a tech that the player has, or might have.</summary>
    public override object Make()
    {
        if (InventoryManager.Instance.GetInventory(InventoryId.ForbiddenTech)?.Items.FirstOrDefault(static item => item.ForbiddenTech is { IsLocked: false }) is { } own)
            return ForbiddenTechManager.Instance.GetShowcaseSectionContext(own);

        PlayerResourcesManager.Instance.TryGetOwnedResourceByID(OddScrews, out var owned);
        var context = new ForbiddenTechShowcaseContext(new InventoryItem(ForbiddenTechManager.Instance.CreateSyntheticForbiddenTech(StubbornClock, 4, 1)!,
            isOwned: true), [new HudResourceData(owned!)]);
        var chances = context.ForbiddenTechUpgradeChancesData!;
        (chances.Type, chances.FetchStatus, chances.MeetMinimumChance) = (ForbiddenTechUpgradeType.ForbiddenTechUpgradeLevel, DataStatus.Done, true);
        chances.Chances.Add(new ForbiddenTechChance { ChanceType = ForbiddenTechUpgradeChanceType.ForbiddenTechChanceKethtrial, ChancePercentage = 0.6f });
        chances.Chances.Add(new ForbiddenTechChance { ChanceType = ForbiddenTechUpgradeChanceType.ForbiddenTechChanceStreak, ChancePercentage = 0.15f });
        chances.UpgradeResourceCostDatas = [new ResourceCostData(new ResourceData(owned!.Spec, 60), owned)];
        return context;
    }
}

public class ForbiddenTechDetailsPopupViewControllerSample : ScreenSample
{
    public override object Make() =>
        ForbiddenTechManager.Instance.CreateForbiddenTechDetailsPopUpContext(InventoryManager.Instance.GetInventory(InventoryId.ForbiddenTech)?.Items.FirstOrDefault()?.ForbiddenTech)!;
}
