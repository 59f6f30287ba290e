using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

/// <summary>All about one alliance, and more for its members.</summary>
[Route("POST /game/{instance}/alliance/get_alliance")]
internal sealed class GetAlliance(World world, AllianceBook book, AllianceViews views, Diplomacy diplomacy) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var alliance = book.Find(call.Value<long>("alliance_id")) ?? throw AllianceRefused.Gone();
        var isMember = book.MemberAt(player.Id)?.Alliance == alliance.Id;
        views.AddTo(reply, alliance, player, isMember);
        views.AddMembers(reply, alliance, isMember);
        if (isMember)
        {
            diplomacy.AddTo(reply, alliance.Id);
        }
    }
}
