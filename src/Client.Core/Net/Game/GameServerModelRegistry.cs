/*
 * Tells the generic registry how to read the game server's envelope: the body is parsed as a
 * ServiceResponse, its entity groups are the records, and its error becomes a GSError.
 */
using System.Collections.Generic;
using System.IO;
using Google.Protobuf;

namespace Vantro.OrvexServer;

public class GameServerModelRegistry : EnvelopeRegistry<ServiceResponse, EntityGroup, EntityGroup.Types.Type>
{
    public GameServerModelRegistry(int modelCount, ICoroutine backgroundStarter) : base(modelCount, backgroundStarter)
    {
    }

    protected override GSError.ErrorType ErrorType => GSError.ErrorType.SERVER;

    /// <summary>
    /// Throws InvalidProtocolBufferException if the body isn't valid protobuf.
    /// </summary>
    protected override ServiceResponse Read(Stream body) => ServiceResponse.Parser.ParseFrom(body);

    protected override IList<EntityGroup> Records(ServiceResponse envelope) => envelope.EntityGroups;

    protected override IList<EntityGroup> PlayerRecords(ServiceResponse envelope) => envelope.PlayerEntityGroups;

    protected override EntityGroup.Types.Type TypeOf(EntityGroup record) => record.Type;

    /// <summary>
    /// Null for a record of another type, whose bytes aren't to be read as JSON.
    /// </summary>
    protected override ByteString? JsonOf(EntityGroup record) => record.Type == EntityGroup.Types.Type.Json ? record.Group : null;

    protected override GSError? ErrorOf(ServiceResponse envelope) => envelope.Error is { } error
        ? new GSError { Code = error.Code, Message = error.Error_, Category = error.Type }
        : null;
}
