using System.Collections.Generic;
using Google.Protobuf;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.GameData;

/// <param name="Type">Tells the client how to read it.</param>
/// <param name="Message">The name of the message that <paramref name="Content"/> is.</param>
/// <param name="Names">Of the rows that have a name and a loca id.</param>
internal sealed record StaticTable(EntityGroup.Types.Type Type, string Message, ByteString Content, IReadOnlyList<(long Id, string Name)> Names);
