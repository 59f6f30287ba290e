using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Alliances;

/// <summary>Crates that one member gives to all others. Neighbours have no use for them.</summary>
internal sealed class Presents(AllianceBook book, AccountBook accounts, Chests chests, GamePush push) : IPartingFollower
{
    public void Give(Player giver, long kind, int count)
    {
        if (book.MemberAt(giver.Id) is not { } own)
        {
            return;
        }

        var others = book.Members(own.Alliance).Select(member => accounts.Find(member.Player)).OfType<Player>();
        foreach (var member in others.Where(member => member.Id != giver.Id && !member.IsPlayedByServer))
        {
            for (var i = 0; i < count; i++)
            {
                chests.Give(member, kind, giver.Id);
            }

            push.AskToSync(member.Id);
        }
    }

    /// <summary>The page of the presents is closed to whoever has no alliance.</summary>
    public void HasLeft(Player player, Alliance alliance) => chests.PutPresentsInHold(player);
}
