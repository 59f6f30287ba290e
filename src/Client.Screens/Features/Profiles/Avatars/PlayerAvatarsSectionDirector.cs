/*
 * Prepares the choice of an avatar and a frame: it builds the selection context, picks the tab to
 * open on, and fills both tabs with cosmetics from the inventory service, whether owned or not,
 * minus those that the settings hide. The context is disposed of when the section lets go of it.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>Leads to the choice of a portrait and a frame, and to the frames where only these have something new.</summary>
public class PlayerAvatarsSectionDirector : SectionDirectorLoadAndShow
{
    [Stored] GenericButtonContext[] _tabs = [];

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = new PlayerAvatarsSelectionContext { DataTabs = _tabs };
        // With 0 new avatars and 2 new frames the frames tab is chosen; with 1 and 2 the context
        // keeps its own default.
        if (FrameAndAvatarsManager.Instance is { AvatarPipsAmount: 0, FramesPipsAmount: > 0 })
            context.SelectedTabIndex = (int)PlayerAvatarsSelectionContext.Tabs.Frames;
        context.Populate(AllOf(CosmeticType.Avatar), AllOf(CosmeticType.Frame), OrvexApp.Service<SpecService>().GetDefaultCosmetic(CosmeticType.Frame), LocalPlayer.Profile);
        return context;
    }

    /// <summary>
    /// Disposes before the base releases its part, so that the choices stop following the player.
    /// </summary>
    protected override void ReleaseLocalContext()
    {
        (_context as PlayerAvatarsSelectionContext)?.Dispose();
        base.ReleaseLocalContext();
    }

    /// <summary>What the player has comes first.</summary>
    static List<InventoryItem> AllOf(CosmeticType type) => OrvexApp.Service<InventoryService>().GetAllCosmeticsOfType(type, ownedOnly: false)
        .Where(static item => !FrameAndAvatarsManager.Instance.AvatarFrameSettings.IgnoreAvatarInUI(item.IdRefs?.ArtId ?? 0))
        .OrderByDescending(static item => item.IsOwned).ThenBy(static item => item.Cosmetic.Sorting).ToList();
}
