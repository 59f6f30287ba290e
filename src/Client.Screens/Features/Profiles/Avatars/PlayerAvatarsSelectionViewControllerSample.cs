using System.Linq;

namespace Vantro.Orvex.PlayerAvatars;

public sealed class PlayerAvatarsSelectionViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = new PlayerAvatarsSelectionContext
        {
            DataTabs = new[] { "tab_avatars",
                "tab_frames" }.Select(static name =>
                new GenericButtonContext { MainTextContext = new LocaleTextContext(name, "player_avatars"), OverrideLabelConfiguration = true }).ToList()
        };
        context.Populate([.. AllOf(CosmeticType.Avatar)], [.. AllOf(CosmeticType.Frame)], OrvexApp.Service<SpecService>().GetDefaultCosmetic(CosmeticType.Frame), LocalPlayer.Profile);
        return context;
    }

    static System.Collections.Generic.IEnumerable<InventoryItem> AllOf(CosmeticType type) =>
        SpecManager.Instance.GetCosmetics()!.Where(cosmetic => cosmetic.Type == type).Select(static cosmetic => new InventoryItem(cosmetic, true));
}
