/*
 * Tells EnvelopeRegistry how to take apart the platform's protobuf answers: Read parses the body
 * into a ServiceResponse, and the other overrides pick the records, their types, their JSON and
 * the error out of it.
 */
using System.Collections.Generic;
using System.IO;
using Google.Protobuf;
using EntityGroup = Vantro.Platform.Models.EntityGroup;
using ServiceResponse = Vantro.Platform.Models.ServiceResponse;

namespace Vantro.OrvexPlatform;

public class PlatformModelRegistry : EnvelopeRegistry<ServiceResponse, EntityGroup, EntityGroup.Types.Type>
{
    public PlatformModelRegistry(int modelCount) : base(modelCount, null)
    {
    }

    protected override GSError.ErrorType ErrorType => GSError.ErrorType.PLATFORM;

    protected override ServiceResponse Read(Stream body) => ServiceResponse.Parser.ParseFrom(body);

    protected override IList<EntityGroup> Records(ServiceResponse envelope) => envelope.EntityGroups;

    /// <summary>
    /// No group is reported as the player's own; they all go through Records.
    /// </summary>
    protected override IList<EntityGroup> PlayerRecords(ServiceResponse envelope) => [];

    protected override EntityGroup.Types.Type TypeOf(EntityGroup record) => record.Type;

    /// <summary>
    /// Null for a record of another type, so that its bytes aren't read as JSON.
    /// </summary>
    protected override ByteString? JsonOf(EntityGroup record) => record.Type == EntityGroup.Types.Type.Json ? record.Group : null;

    protected override GSError? ErrorOf(ServiceResponse envelope) => envelope.Error is { } error
        ? new GSError { Code = error.Code, Message = error.Error_, Category = error.Type }
        : null;
}
