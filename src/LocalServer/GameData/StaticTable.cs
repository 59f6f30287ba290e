using Google.Protobuf;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.GameData;

/// <param name="Type">Tells the client how to read it.</param>
/// <param name="Message">The name of the message that <paramref name="Content"/> is.</param>
internal sealed record StaticTable(EntityGroup.Types.Type Type, string Message, ByteString Content);
