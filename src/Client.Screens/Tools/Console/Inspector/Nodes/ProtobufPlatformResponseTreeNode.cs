using Google.Protobuf.Reflection;
using EntityGroup = Vantro.Platform.Models.EntityGroup;
using ServiceResponse = Vantro.Platform.Models.ServiceResponse;

namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufPlatformResponseTreeNode(FieldDescriptor field, ServiceResponse envelope) : ProtobufServiceResponseTreeNode<EntityGroup>(field, envelope)
{
    public override LogTreeNode ParseCarrierObject(EntityGroup carrierObject, int index) => carrierObject.Type == EntityGroup.Types.Type.Json
        ? Json(carrierObject.Group, index)
        : Message(() => PlatformProtobufParser.ParsePlatformCarrierObject(carrierObject.Type, carrierObject.Group), index);
}
