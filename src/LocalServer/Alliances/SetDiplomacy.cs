using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/set_alliance_diplomacy_status")]
internal sealed class SetDiplomacy(World world, Membership members, AllianceBook book, AllianceRules rules, Diplomacy diplomacy, AllianceNews news) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var (_, own) = members.Own(player, Right.SetDiplomacy);
        var status = (AllianceDiplomacyStatus)call.Value<int>("status");
        if (!Enum.IsDefined(status))
        {
            throw Refusal.Malformed("There is no such relation.");
        }

        if (book.Find(call.Value<long>("target_alliance_id")) is not { } other || other.Instance != own.Instance || other.Id == own.Id)
        {
            throw AllianceRefused.Gone();
        }

        var now = diplomacy.Between(own.Id, other.Id);
        if (status == now)
        {
            return;
        }

        if (now == AllianceDiplomacyStatus.Neutral && diplomacy.Count(own.Id) >= rules.Limits.MaximumDiplomaticRelationshipSlots)
        {
            throw AllianceRefused.TooManyRelations();
        }

        diplomacy.Set(own.Id, other.Id, status);
        news.TellOthers(own.Id, player.Id, new Notification
        {
            ProducerType = NotificationProducerType.AllianceDiplomacyChanged,
            DiplomacyParams = new Notification.Types.AllianceDiplomacyParams { AllianceId = own.Id, TargetAllianceId = other.Id, Status = status, ChangedByUserId = player.Id },
        });
    }
}
