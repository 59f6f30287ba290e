#nullable enable
using System.Linq;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerAvatars;

public sealed class PlayerAvatarsSelectionViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = new PlayerAvatarsSelectionContext
        {
            DataTabs = new[] { "tab_avatars", "tab_frames" }.Select(static name => new GenericButtonContext { MainTextContext = new LocaleTextContext(name, "player_avatars"), OverrideLabelConfiguration = true }).ToList()
        };
        context.Populate(Enumerable.Range(1, 12).Select(static art => Of(CosmeticType.Avatar, art, art == 1 ? 201 : 210 + art)), Enumerable.Range(1000, 6).Select(static art => Of(CosmeticType.Frame, art, art == 1000 ? 202 : art - 770)));
        return context;
    }

    static Cosmetic Of(CosmeticType type, int art, int name) => new() { Id = art, Type = type, IdRefs = new IdRefs { ArtId = art, LocaId = name } };
}
