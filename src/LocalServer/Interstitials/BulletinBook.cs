using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Google.Protobuf;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Shop;
using Orvex.LocalServer.Tournaments;
using Calendar = Orvex.LocalServer.Tournaments.Calendar;

namespace Orvex.LocalServer.Interstitials;

/// <summary>content/server/messages.xml: what players are told while they play.</summary>
internal sealed class BulletinBook
{
    /// <summary>The place of messages that nobody has to go to.</summary>
    private const string Now = "now";

    private readonly List<Bulletin> _bulletins;
    private readonly AccountBook _accounts;
    private readonly PlatformPush _push;
    private readonly ServerClock _clock;
    private readonly EventBook _events;
    private readonly Calendar _calendar;
    private readonly AbsenceReport _report;
    private readonly Offers _offers;
    private readonly Till _till;
    private readonly MissionBook _missions;
    private readonly MissionLog _log;

    public BulletinBook(
        LocalServerOptions options, AccountBook accounts, PlatformPush push, ServerClock clock, EventBook events, Calendar calendar, AbsenceReport report, Offers offers, Till till,
        MissionBook missions, MissionLog log)
    {
        (_accounts, _push, _clock, _events, _calendar, _report) = (accounts, push, clock, events, calendar, report);
        (_offers, _till, _missions, _log) = (offers, till, missions, log);
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "messages.xml"));
        _bulletins = [.. file.Root.Elements("message").Select(message => Read(file, message))];
        file.Check();
    }

    public IReadOnlyList<Bulletin> All => _bulletins;

    /// <param name="player">For whom they are.</param>
    /// <param name="isAskedByPlayer">Whether the player asks: nobody else hears what happened there.</param>
    public IEnumerable<Bulletin> For(Player player, bool isAskedByPlayer)
    {
        var isNew = player.IsNewAt(_clock.Now);
        return _bulletins.Where(bulletin => (!isNew || bulletin.Place == Now) && IsItsTime(bulletin, player))
            .Select(bulletin => bulletin.AfterAbsence == TimeSpan.Zero ? bulletin : isAskedByPlayer ? _report.Write(bulletin, player) : null).OfType<Bulletin>();
    }

    /// <summary>Everybody who plays sees it at once, whatever its rule and its caps say. Returns how many that are.</summary>
    public int ShowNow(Bulletin bulletin)
    {
        // Players see each id once.
        var id = string.Create(CultureInfo.InvariantCulture, $"{bulletin.Texts}.{_clock.Now.Ticks}");
        _bulletins.Add(bulletin with { Id = id, Place = Now, Rule = "", During = "", Offer = 0, Mission = 0, AfterAbsence = TimeSpan.Zero, Caps = [] });

        var notice = new Messages.Platform.Notifications { PlayerlifecycleNotifications = { new PlayerlifecycleNotification { JorumiId = id } } };
        var frame = new ServiceResponse { EntityGroups = { new EntityGroup { Type = EntityGroup.Types.Type.PlayerlifecycleNotification, Group = notice.ToByteString() } } }.ToByteArray();
        var players = _accounts.People().FindAll(player => _push.Hears(player.Id));
        players.ForEach(player => _push.Send(player.Id, frame));
        return players.Count;
    }

    private bool IsItsTime(Bulletin bulletin, Player player) =>
        (bulletin.During == "" || _events.Find(bulletin.During) is { } plan && _calendar.RoundOf(plan, player)?.IsOpen(_clock.Now) == true)
        && (bulletin.Offer == 0 || _till.SupplyOf(player, _offers.Find(bulletin.Offer)!) != null)
        && (bulletin.Mission == 0 || _log.Find(player, bulletin.Mission) is { IsPaid: true });

    private Bulletin Read(TableFile file, XElement message)
    {
        var id = file.Text(message, "id");
        var bulletin = new Bulletin(id, id)
        {
            Kind = ReadName<BulletinKind>(file, message, "kind"),
            Place = file.Text(message, "place"),
            Rule = (string?)message.Attribute("for") ?? "",
            During = (string?)message.Attribute("during") ?? "",
            Offer = file.Read<long>(message, "offer", 0),
            Mission = file.Read<long>(message, "after", 0),
            AfterAbsence = TimeSpan.FromHours(file.Read<int>(message, "away", 0)),
            Priority = file.Read<int>(message, "priority", 0),
            Picture = (string?)message.Attribute("picture") ?? "",
            Caps = [.. message.Elements("cap").Select(cap => (file.Read<int>(cap, "times"), ReadName<CapUnit>(file, cap, "unit"), file.Read<int>(cap, "every", 1)))],
            Buttons = [.. message.Elements("button").Select(button => (file.Text(button, "text"), (string?)button.Attribute("to") ?? ""))],
        };
        foreach (var attribute in message.Attributes().Concat(message.Elements("button").Attributes()).Where(static attribute => attribute.Name.LocalName is "for" or "during" or "picture" or "to"))
        {
            file.Know(attribute);
        }

        if (bulletin.During != "" && _events.Find(bulletin.During) == null)
        {
            file.Fault(message, $"There is no event \"{bulletin.During}\".");
        }

        if (bulletin.Offer != 0 && _offers.Find(bulletin.Offer) == null)
        {
            file.Fault(message, $"There is no offer {bulletin.Offer}.");
        }

        if (bulletin.Mission != 0 && _missions.Find(bulletin.Mission) == null)
        {
            file.Fault(message, $"There is no mission {bulletin.Mission}.");
        }

        if (bulletin.Buttons.Count is < 1 or > 2)
        {
            file.Fault(message, "A message has one button or two.");
        }

        return bulletin;
    }

    private static T ReadName<T>(TableFile file, XElement element, string name)
        where T : struct, Enum
    {
        var text = file.Text(element, name);
        if (!Enum.TryParse(text, ignoreCase: true, out T value) || !Enum.IsDefined(value))
        {
            file.Fault(element, $"\"{name}\" is one of {string.Join(", ", Enum.GetNames<T>())}.");
        }

        return value;
    }
}
