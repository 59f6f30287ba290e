using System.Text.Json.Nodes;
using Google.Protobuf;
using Google.Protobuf.Collections;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Game;

/// <summary>The game server's envelope while it is filled: typed records, and JSON members that leave together as one of them.</summary>
internal sealed class GameReply
{
    private const string ServerVersion = "1.0.0";

    private readonly ServiceResponse _envelope = new() { ServerVersion = ServerVersion };

    public JsonObject Json { get; } = [];

    /// <summary>The session of the device that asked.</summary>
    public string Session { get; private set; } = "";

    /// <summary>What the player is told. It leaves as one record, as the client keeps the last one only.</summary>
    public RepeatedField<Notification> News { get; } = [];

    public static Reply Refusal(Refusal refusal) => Reply.Protobuf(new ServiceResponse
    {
        ServerVersion = ServerVersion,
        Error = new Error { Code = refusal.Code, Type = refusal.Category, Error_ = refusal.Message },
    });

    /// <summary>A record that is the same for everybody.</summary>
    public void Add(EntityGroup.Types.Type type, IMessage record) => _envelope.EntityGroups.Add(Group(type, record.ToByteString()));

    public void Add(StaticTable table) => _envelope.EntityGroups.Add(Group(table.Type, table.Content));

    /// <summary>A record about the player who asked.</summary>
    public void AddOwn(EntityGroup.Types.Type type, IMessage record) => _envelope.PlayerEntityGroups.Add(Group(type, record.ToByteString()));

    /// <summary>Says who asked and what time it is: the client sets its clock by it.</summary>
    public void Address(Player player, string session, ServerClock clock)
    {
        Session = session;
        _envelope.UserId = player.Id;
        _envelope.ServerTime = Timestamp.FromDateTime(clock.Now);
    }

    public Reply Finish()
    {
        // All parts leave as one record: the client finishes a reply once for each JSON record in it.
        if (Json.Count > 0)
        {
            _envelope.EntityGroups.Add(Group(EntityGroup.Types.Type.Json, ByteString.CopyFrom(Reply.Json(Json).Body.Span)));
        }

        if (News.Count > 0)
        {
            AddOwn(EntityGroup.Types.Type.Notifications, new NotificationsResponse { Notifications = { News } });
        }

        return Reply.Protobuf(_envelope);
    }

    private static EntityGroup Group(EntityGroup.Types.Type type, ByteString bytes) => new() { Type = type, Group = bytes };
}
