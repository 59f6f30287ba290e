#nullable enable
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>Leads to the choice of a portrait and a frame.</summary>
public class PlayerAvatarsSectionDirector : SectionDirectorLoadAndShow
{
    [Stored] GenericButtonContext[] _tabs = [];

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = new PlayerAvatarsSelectionContext { DataTabs = _tabs };
        context.Populate(AllOf(CosmeticType.Avatar), AllOf(CosmeticType.Frame));
        return context;
    }

    /// <summary>What the player has comes first.</summary>
    static IEnumerable<Cosmetic> AllOf(CosmeticType type) => Hub.App.Services.GetService<InventoryService>().GetAllCosmeticsOfType(type, ownedOnly: false)
        .OrderByDescending(static item => item.IsOwned).ThenBy(static item => item.Cosmetic.Sorting).Select(static item => item.Cosmetic);
}
